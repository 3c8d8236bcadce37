import { inject, Service } from '@angular/core';
import type { EditableAgreement } from '@domains/agreements/agreement-record';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AgreementAnalyticsEvents } from '@core/services/analytics/agreement-analytics-events';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { SingleFlight } from '@core/util/single-flight';

type End = (send: () => Promise<unknown>) => Promise<boolean>;
type Terminated = NonNullable<Awaited<ReturnType<AgreementsService['destroy']>>>;

/** Ends an agreement from either side, and leads to the review that follows. */
@Service()
export class TerminationService {
  private readonly agreementsService = inject(AgreementsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly auth = inject(AuthService);
  private readonly overlays = inject(OverlaysService);
  private readonly schedulingService = inject(SchedulingService);
  private readonly flight = new SingleFlight<boolean>();

  /**
   * True when the agreement has ended and the person is back at it. `end` sends the ending, and gives true when it stands and
   * the person is still there.
   */
  doTerminate(agreement: EditableAgreement, end: End): Promise<boolean> {
    return this.flight.run(async () => {
      const { firstName } = agreement.otherUser;
      const isSure = await this.overlays.ask({
        header: 'Terminate agreement?',
        message: `Your agreement with ${firstName} will be terminated and archived.\n\nAny upcoming planned support sessions will be removed from your and ${firstName}’s calendar.`,
        no: 'Cancel',
        yes: 'Terminate',
      });
      return isSure && this.destroy(agreement, end);
    });
  }

  private async destroy(agreement: EditableAgreement, end: End): Promise<boolean> {
    try {
      // First, or what has ended would be reported as a failure when the line breaks in between.
      const { TerminateAgreementComponent } = await import('./terminate-agreement.component');
      const send = async () => {
        const terminated = await this.agreementsService.destroy(agreement);
        this.schedulingService.changes.tell(); // the sessions that were ahead have gone with it
        if (terminated) this.sendAgreementTerminatedEvent(terminated);
      };
      if (!(await this.overlays.busy('Loading...', () => end(send)))) return false;
      const modal = await this.overlays.modal({
        component: TerminateAgreementComponent,
        componentProps: { agreement },
        cssClass: 'fullpage-modal',
      });
      return (await modal.closed).data !== 'review';
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Could not terminate the agreement, please try again later.');
      return false;
    }
  }

  private sendAgreementTerminatedEvent({ uuid, job, currentUser, otherUser }: Terminated): void {
    const [client, worker] = this.auth.userIs('consumer') ? [currentUser, otherUser] : [otherUser, currentUser];
    const properties = this.agreementsService.analyticsInitiatedByProperties({
      clientUuid: client.uuid,
      agreementUuid: uuid,
      jobUuid: job?.uuid,
      spUuid: worker.uuid,
      initiatedByUserType: this.analytics.accountTypeMapper(this.auth.getUserType()),
    });
    this.analytics.doubleTrack(AgreementAnalyticsEvents.agreementTerminated, {
      current_target: properties,
      other_user: { ...properties, user_id: otherUser.uuid ?? undefined },
    });
  }
}
