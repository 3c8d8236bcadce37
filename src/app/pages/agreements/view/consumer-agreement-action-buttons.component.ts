import { Component, computed, inject, input } from '@angular/core';
import type { EditableAgreement } from '@domains/agreements/agreement-record';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { graphQlErrorsOf, reasonIn } from '@core/api';
import type { ShownRecord } from '@core/lists/shown-record';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { UtilityService } from '@core/overlays/utility.service';
import { injectOwnPage } from '@core/routes/own-page';
import { AgreementAnalyticsEvents } from '@core/services/analytics/agreement-analytics-events';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { AgreementFollowUpsService } from '../accepted/agreement-follow-ups.service';
import { type AgreementWithTerms, hasNewTimes, awaitsAnswer } from './shown-agreement';

/** What each answer makes of an offer, and of changes. */
const outcomes = {
  acceptOfferOrAmendments: ['accepted', 'amendments_accepted'],
  declineOfferOrAmendments: ['offer_declined', 'amendments_declined'],
};
type Operation = keyof typeof outcomes;

/** How a client answers an agreement, and ends it. Without a button there is no bar. */
@Component({
  selector: 'consumer-agreement-action-buttons',
  imports: [ButtonComponent, IonFooter, IonToolbar],
  template: `
    @if (buttons(); as buttons) {
      <ion-footer>
        <ion-toolbar>
          <div class="buttons">
            @switch (buttons) {
              @case ('answer') {
                <zelvo-button category="outline" expand="block" ariaLabel="Decline Agreement" (onClick)="reject()"
                  >Decline</zelvo-button
                >
                <zelvo-button expand="block" ariaLabel="Accept Agreement" (onClick)="accept()">Accept</zelvo-button>
              }
              @case ('terminate') {
                <zelvo-button category="outline" expand="block" ariaLabel="Terminate Agreement" (onClick)="destroy()"
                  >Terminate</zelvo-button
                >
              }
              @case ('verify') {
                <zelvo-button expand="block" (onClick)="verify()">Complete verification</zelvo-button>
              }
            }
          </div>
        </ion-toolbar>
      </ion-footer>
    }
  `,
  styles: ':host { display: contents; }',
})
export class ConsumerAgreementActionButtonsComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly agreementsService = inject(AgreementsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly followUps = inject(AgreementFollowUpsService);
  private readonly navController = inject(NavController);
  private readonly utility = inject(UtilityService);
  private readonly ownPage = injectOwnPage();
  private readonly flight = new SingleFlight();

  readonly agreement = input.required<EditableAgreement>();
  readonly terminate = input.required<(agreement: EditableAgreement) => void>();
  /** The same with its terms, as the page shows it. */
  readonly shown = input.required<Pick<ShownRecord<AgreementWithTerms>, 'agree' | 'answer'>>();

  protected readonly buttons = computed(() => {
    const agreement = this.agreement();
    const { availableActions, isRequested, status, currentUser } = agreement;
    if (!availableActions.canAcceptAgreement) {
      const { onboardingStatusPercentage, paymentMethodVerified } = clientProfile(currentUser);
      return onboardingStatusPercentage !== 100 && !paymentMethodVerified ? 'verify' : undefined;
    }
    if (isRequested || status === 'terminated') return undefined;
    return awaitsAnswer(agreement) ? 'answer' : 'terminate';
  });

  protected accept(): Promise<void> {
    return this.perfomAction('acceptOfferOrAmendments');
  }

  protected reject(): Promise<void> {
    return this.perfomAction('declineOfferOrAmendments');
  }

  protected destroy(): void {
    this.terminate()(this.agreement());
  }

  protected verify(): void {
    void this.navController.navigateForward('client-account');
  }

  private perfomAction(operation: Operation): Promise<void> {
    return this.flight.run(async () => {
      const [agreement, shown] = [this.agreement(), this.shown()];
      const isAccepting = operation === 'acceptOfferOrAmendments';
      const send = () => this.agreementsService[operation](agreement);
      const isGiven = (standing?: AgreementWithTerms) => outcomes[operation].includes(standing?.agreement.status ?? '');
      try {
        const answer = () => (isAccepting ? shown.agree(send, isGiven) : shown.answer(send, isGiven));
        if (!(await this.overlays.busy('Loading...', answer))) return;
      } catch (failure) {
        const header = isAccepting ? 'Unable to accept agreement' : 'Error';
        return this.overlays.tellFailure(failure, { header, message: reasonOf(failure) });
      }
      this.analytics.track(
        isAccepting ? AgreementAnalyticsEvents.agreementAccepted : AgreementAnalyticsEvents.agreementDeclined,
        this.agreementsService.analyticsSpProperties(agreement),
      );
      if (!this.ownPage.isOnTop()) return;
      // The sheet that asks about the job says it, too.
      if (!isAccepting || !isJobOpen(agreement)) void this.utility.successToast(answerIn(agreement, operation), true);
      if (isAccepting) await this.followUp(agreement);
      else await this.back();
    });
  }

  /** The agreement stands, whatever fails now. What comes after the question about the job lies over the page below. */
  private async followUp(agreement: EditableAgreement): Promise<void> {
    const { id, isAccepted, job } = agreement;
    const tell = (failure: unknown) => this.overlays.tellFailure(failure);
    if (!isAccepted && job) await this.askAboutJob(agreement, job).catch(tell);
    await this.back();
    if (hasNewTimes(agreement) && (await this.agreementsService.hasPlannedSessions(id))) {
      await this.followUps.checkScheduledEventsUpdate(agreement).catch(tell);
    }
    await this.followUps.checkNudgeAfterAcceptAgreement();
  }

  /** The first agreement about a job may be what the client was looking for. */
  private async askAboutJob(agreement: EditableAgreement, job: NonNullable<EditableAgreement['job']>): Promise<void> {
    const isPublic = job.jobKind?.kind === 'public';
    if (isJobOpen(agreement) ? !(await this.followUps.offerToMarkTheJobFilled()) : !isPublic) return;
    await this.followUps.fulfillJob(agreement, isPublic ? await this.followUps.offerToNotifyWorkers() : undefined);
  }

  private back(): Promise<void> {
    return this.ownPage.leave('/tabs/manage-workers?tab=agreements');
  }
}

/** The client may have been looking for this worker. */
const isJobOpen = ({ isAccepted, job }: EditableAgreement) => !isAccepted && job?.status?.clientState === 'pending';

const answerIn = ({ isAccepted }: EditableAgreement, operation: Operation) =>
  `${isAccepted ? 'Changes' : 'Agreement'} ${operation === 'acceptOfferOrAmendments' ? 'accepted' : 'declined'}`;

/** Only a client's own profile tells how far the account is set up. */
export const clientProfile = ({ profile }: Partial<EditableAgreement['currentUser']>) =>
  profile && 'onboardingStatusPercentage' in profile
    ? profile
    : { onboardingStatusPercentage: null, paymentMethodVerified: null };

/** The back end says what is wrong as a text, or field by field. */
function reasonOf(failure: unknown): string {
  const [first] = graphQlErrorsOf(failure);
  const validation = first?.extensions?.code === 'VALIDATION_ERROR' ? first.extensions.validation : undefined;
  if (typeof validation === 'string') return validation;
  if (validation) return Object.values(validation).flat().join('\n');
  const { reason } = (failure as { error?: { reason?: string } } | undefined)?.error ?? {};
  return reason ?? reasonIn(failure) ?? actionFailed;
}
