import { inject, Service, type Type } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { ConversationRecord } from '../chat/conversation-record';
import { ConsumersService, type OpenJob } from '../clients/consumers.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AgreementAnalyticsEvents } from '@core/services/analytics/agreement-analytics-events';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { AgreementsService } from './agreements.service';
import type { OfferClient, OfferedAgreement } from './offer';

/** Lets a worker offer the client of a conversation an agreement. */
@Service()
export class CreateAgreementService {
  private readonly auth = inject(AuthService);
  private readonly consumersService = inject(ConsumersService);
  private readonly agreementsService = inject(AgreementsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly flight = new SingleFlight();

  canCreateAgreement({ status, hasAgreement, agreement }: ConversationRecord): boolean {
    const isFree = !status.userHasBlocked && !status.userIsBlocked;
    return this.auth.userIs('carer') && isFree && (!hasAgreement || !!agreement?.isRequested);
  }

  create(conversation: ConversationRecord): Promise<void> {
    return this.flight.run(async () => {
      const { hasAgreement, agreement } = conversation;
      if (hasAgreement && agreement?.isRequested) {
        return void (await this.navController.navigateForward(`/agreement/view/${agreement.id}`));
      }
      try {
        const wizard = await this.overlays.busy('Loading...', () => this.prepare(conversation));
        if (wizard) await this.overlays.modal({ ...wizard, cssClass: 'fullpage-modal' });
      } catch (failure) {
        await this.overlays.tellFailure(failure, 'Error retrieving client information, please retry later.');
      }
    });
  }

  /** Nothing when the back end doesn't allow an agreement, of which the person is told. */
  private async prepare({ id, otherUser, currentUser }: ConversationRecord) {
    const client = await this.consumersService.getById(Number(otherUser?.id));
    if (!client) throw new Error('The client is unknown');
    const { isAllowed } = await this.agreementsService.canCreateAgreement(id);
    if (!isAllowed) return undefined;
    const properties = { client_uuid: otherUser?.uuid, sp_uuid: currentUser.uuid };
    this.analytics.track(AgreementAnalyticsEvents.agreementStarted, properties);
    return this.wizardFor(client);
  }

  /** A new offer begins with the client's jobs, where there are any. */
  async wizardFor(client: OfferClient) {
    return this.wizardOn({ otherUser: client, agreedService: '' }, await this.consumersService.openJobs(client.id));
  }

  async wizardOn(agreement: OfferedAgreement, jobs: OpenJob[]) {
    const component: Type<unknown> = jobs.length
      ? (await import('@pages/agreements/offer/agreement-form-step1.component')).AgreementFormStep1Component
      : (await import('@pages/agreements/offer/agreement-form-step2.component')).AgreementFormStep2Component;
    return { component, componentProps: { agreement, jobs } };
  }
}
