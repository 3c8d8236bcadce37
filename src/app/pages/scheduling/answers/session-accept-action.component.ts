import { Component, computed, inject, input, signal } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { SchedulingService, type SessionRecord } from '@domains/scheduling/scheduling.service';
import { SessionActions } from '@domains/scheduling/session-actions';
import type { ScheduledEventEditOptions } from '@domains/scheduling/session-changes.generated';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { SessionQuestionComponent } from '../session-question.component';
import { injectSessionRecord } from '../session-record';
import { SessionScopeComponent } from './session-scope.component';

/** Accepts an invitation. Closes with true. */
@Component({
  selector: 'app-session-accept-action',
  imports: [ButtonComponent, SessionQuestionComponent, SessionScopeComponent],
  template: `
    <app-session-question
      [heading]="'Accept planned session with ' + participantAttendee()?.user?.firstName"
      [participantAttendee]="participantAttendee()"
      [scheduledEventDetail]="scheduledEventDetail()"
      [includeRecurrenceSummary]="scope() !== 'single_occurrence'"
    >
      @if (scheduledEvent().isRecurring) {
        <app-session-scope question="Do you want to accept this or all following sessions?" [(scope)]="scope" />
      }
      <div slot="buttons" class="buttons">
        <zelvo-button expand="block" [throttleTime]="900" (onClick)="acceptSession()">Accept session</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Close</zelvo-button>
      </div>
    </app-session-question>
  `,
  styles: ':host { display: contents; }',
})
export class SessionAcceptActionComponent {
  private readonly schedulingService = inject(SchedulingService);
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<true>();
  private readonly record = injectSessionRecord(() => this.scheduledEvent().derivedUniqueId);
  private readonly sending = new SingleFlight();

  readonly scheduledEvent = input.required<SessionRecord>();

  protected readonly scope = signal<ScheduledEventEditOptions>('single_occurrence');
  protected readonly participantAttendee = computed(
    () => this.schedulingService.getAttendeesAndScheduleByMe(this.scheduledEvent()).participantAttendee,
  );
  protected readonly scheduledEventDetail = computed(() =>
    this.schedulingService.parseRecurrenceDetail(this.scheduledEvent(), this.participantAttendee()?.id),
  );

  protected acceptSession(): Promise<void> {
    return this.sending.run(async () => {
      const [event, editOption] = [this.scheduledEvent(), this.scope()];
      const accept = () =>
        this.schedulingService.updateScheduledEventRsvp(event.derivedUniqueId, { rsvp: 'yes', editOption });
      const isAccepted = (standing?: SessionRecord) => {
        const own = standing && this.schedulingService.getAttendeesAndScheduleByMe(standing).currentAttendee;
        return own?.rsvp === 'yes' && (editOption === 'single_occurrence' || !own.isRsvpSingleOccurrence);
      };
      try {
        const isDone = await this.overlays.busy('Loading...', () => this.record.agree(accept, isAccepted, event));
        await this.closeModal(isDone || undefined);
      } catch (failure) {
        const header = this.schedulingService.rsvpErrorMessage(SessionActions.Accept);
        await this.overlays.tellFailure(failure, { header });
      }
    });
  }
}
