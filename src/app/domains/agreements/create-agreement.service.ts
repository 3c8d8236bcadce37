/*
 * Decides whether the signed-in carer may offer an agreement from a conversation, and starts the
 * offer. For an agreement that is already requested, create opens its page; otherwise it hands
 * prepare to the offer dialogs. There prepare gets the client, asks whether an agreement is
 * allowed and collects the client's open jobs. A failure on that path ends in a message to the
 * user.
 */
import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { ConversationRecord } from '../chat/conversation-record';
import { ConsumersService } from '../clients/consumers.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AgreementAnalyticsEvents } from '@core/services/analytics/agreement-analytics-events';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { AgreementDialogsService } from './agreement-dialogs.service';
import { AgreementsService } from './agreements.service';

/** Lets a worker offer the client of a conversation an agreement. */
@Service()
export class CreateAgreementService {
  private readonly auth = inject(AuthService);
  private readonly consumersService = inject(ConsumersService);
  private readonly agreementsService = inject(AgreementsService);
  private readonly dialogs = inject(AgreementDialogsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly flight = new SingleFlight();

  canCreateAgreement({ status, hasAgreement, agreement }: ConversationRecord): boolean {
    const isFree = !status.userHasBlocked && !status.userIsBlocked;
    // An existing agreement rules out a new one unless it is requested: with hasAgreement true and
    // isRequested false the answer is no, and so it is when the agreement itself is absent.
    return this.auth.userIs('carer') && isFree && (!hasAgreement || !!agreement?.isRequested);
  }

  create(conversation: ConversationRecord): Promise<void> {
    return this.flight.run(async () => {
      const { hasAgreement, agreement } = conversation;
      if (hasAgreement && agreement?.isRequested) {
        // Here void drops the result of the navigation, which keeps the return type at
        // Promise<void>.
        return void (await this.navController.navigateForward(`/agreement/view/${agreement.id}`));
      }
      try {
        await this.dialogs.offer(() => this.prepare(conversation));
      } catch (failure) {
        await this.overlays.tellFailure(failure, 'Error retrieving client information, please retry later.');
      }
    });
  }

  private async prepare({ id, otherUser, currentUser }: ConversationRecord) {
    const client = await this.consumersService.getById(Number(otherUser?.id));
    // An unknown client is a failure, while a refusal below is a plain undefined and no error.
    if (!client) throw new Error('The client is unknown');
    const { isAllowed } = await this.agreementsService.canCreateAgreement(id);
    if (!isAllowed) return undefined;
    const properties = { client_uuid: otherUser?.uuid, sp_uuid: currentUser.uuid };
    // Tracked only after a yes, so refused attempts don't count as started.
    this.analytics.track(AgreementAnalyticsEvents.agreementStarted, properties);
    return { agreement: { otherUser: client }, jobs: await this.consumersService.openJobs(client.id) };
  }
}
