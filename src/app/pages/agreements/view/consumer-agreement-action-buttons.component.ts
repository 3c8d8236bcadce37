import { Component, computed, inject, input } from '@angular/core';
import type { EditableAgreement } from '@domains/agreements/agreement-record';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { graphQlErrorsOf, reasonIn } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import { UtilityService } from '@core/overlays/utility.service';
import { AgreementAnalyticsEvents } from '@core/services/analytics/agreement-analytics-events';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { AgreementFollowUpsService } from '../accepted/agreement-follow-ups.service';
import { hasSameTimes } from './shown-agreement';

const changedTitle = 'This agreement has changed';

type Operation = 'acceptOfferOrAmendments' | 'declineOfferOrAmendments';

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
  private readonly flight = new SingleFlight();

  readonly agreement = input.required<EditableAgreement>();
  readonly terminate = input.required<(agreement: EditableAgreement) => void>();
  /** Whether sessions are planned that the changes would move: the back end is still asked while the client reads. */
  readonly canShowUpdateCalendarSessionsModal = input<Promise<boolean>>();

  /** Nobody agrees to what they haven't read. Nothing for an agreement that has gone, which its page says. */
  readonly isAsShown = input<(agreement: EditableAgreement) => Promise<boolean | undefined>>(async () => true);
  /** The same once the answer has arrived. */
  readonly isAnsweredAsRead = input<(agreement: EditableAgreement) => Promise<boolean>>(async () => true);

  protected readonly buttons = computed(() => {
    const { availableActions, isRequested, isAccepted, agreementAmendment, status, currentUser } = this.agreement();
    if (!availableActions.canAcceptAgreement) {
      const { onboardingStatusPercentage, paymentMethodVerified } = clientProfile(currentUser);
      return onboardingStatusPercentage !== 100 && !paymentMethodVerified ? 'verify' : undefined;
    }
    if (isRequested || status === 'terminated') return undefined;
    return !isAccepted || agreementAmendment ? 'answer' : 'terminate';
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
      const agreement = this.agreement();
      const isAccepting = operation === 'acceptOfferOrAmendments';
      let canMoveSessions = false;
      let isRead: boolean | undefined = false;
      let isAnsweredAsRead = true;
      try {
        await this.overlays.busy('Loading...', async () => {
          canMoveSessions = !!(await this.canShowUpdateCalendarSessionsModal());
          isRead = await this.isAsShown()(agreement);
          if (!isRead) return;
          await this.agreementsService[operation](agreement);
          // Changes that were declined leave nothing to compare.
          if (isAccepting || !agreement.agreementAmendment) isAnsweredAsRead = await this.isAnsweredAsRead()(agreement);
        });
      } catch (failure) {
        // The worker may have withdrawn it meanwhile.
        const isRefused = graphQlErrorsOf(failure).length > 0;
        if (isRefused && (await this.isAsShown()(agreement).catch(() => false)) === undefined) return;
        const header = isAccepting ? 'Unable to accept agreement' : 'Error';
        return this.overlays.tellFailure(failure, { header, message: reasonOf(failure) });
      }
      if (isRead === undefined) return;
      if (!isRead) {
        const text = 'It is not as it was when you opened it. Please read it again before you answer.';
        return void (await this.overlays.alert(notice(changedTitle, text)));
      }
      this.analytics.track(
        isAccepting ? AgreementAnalyticsEvents.agreementAccepted : AgreementAnalyticsEvents.agreementDeclined,
        this.agreementsService.analyticsSpProperties(agreement),
      );
      if (!isAnsweredAsRead) {
        const text =
          'Your worker changed it just before your answer arrived. Please read it again, and contact your worker if something is not right.';
        await (
          await this.overlays.alert(notice(changedTitle, text))
        ).closed;
        return isAccepting ? this.askAboutMovedSessions(agreement) : undefined;
      }
      // The sheet that asks about the job says it, too.
      if (!isAccepting || !isJobOpen(agreement)) void this.utility.successToast(answerIn(agreement, operation), true);
      if (isAccepting) await this.followUp(agreement, canMoveSessions);
      else await this.back();
    });
  }

  private async followUp(agreement: EditableAgreement, canMoveSessions: boolean): Promise<void> {
    const { isAccepted, job } = agreement;
    try {
      if (isAccepted || !job) {
        if (canMoveSessions) await this.followUps.checkScheduledEventsUpdate(agreement);
      } else {
        await this.askAboutJob(agreement, job);
      }
    } catch (failure) {
      // The agreement stands all the same.
      await this.overlays.tellFailure(failure);
    }
    await this.back();
    await this.followUps.checkNudgeAfterAcceptAgreement();
  }

  /** The page shows by now what was accepted in place of what the client had read. */
  private async askAboutMovedSessions(read: EditableAgreement): Promise<void> {
    if ((read.job && !read.isAccepted) || hasSameTimes(read, this.agreement())) return;
    try {
      const { agreementHasScheduledEvents } = await this.agreementsService.agreementHasScheduledEvents(read.id);
      if (agreementHasScheduledEvents) await this.followUps.checkScheduledEventsUpdate(read);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  /** The first agreement about a job may be what the client was looking for. */
  private async askAboutJob(agreement: EditableAgreement, job: NonNullable<EditableAgreement['job']>): Promise<void> {
    const isPublic = job.jobKind?.kind === 'public';
    if (isJobOpen(agreement) ? !(await this.followUps.offerToMarkTheJobFilled()) : !isPublic) return;
    await this.followUps.fulfillJob(agreement, isPublic ? await this.followUps.offerToNotifyWorkers() : undefined);
  }

  private async back(): Promise<void> {
    if (!(await this.navController.pop())) await this.navController.navigateBack('/tabs/manage-workers?tab=agreements');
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
