import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { SessionActions } from '@domains/scheduling/session-actions';
import type { ScheduledEventEditOptions } from '@domains/scheduling/session-changes.generated';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { SessionScopeComponent } from '../answers/session-scope.component';
import { SessionQuestionComponent } from '../session-question.component';
import { injectSessionRecord } from '../session-record';

/** Takes a session out of the calendar that the other person declined or cancelled. Closes with true. */
@Component({
  selector: 'app-session-delete-action',
  imports: [ButtonComponent, SessionQuestionComponent, SessionScopeComponent],
  template: `
    <app-session-question
      [heading]="firstName() + (scheduledByMe() ? ' declined' : ' cancelled') + ' planned support session'"
      [participantAttendee]="participantAttendee()"
      [scheduledEventDetail]="scheduledEventDetail()"
      [includeRecurrenceSummary]="scope() !== 'single_occurrence' && !participantAttendee()?.isRsvpSingleOccurrence"
    >
      @if (participantAttendee()?.rsvpReason; as reason) {
        <blockquote>
          <h3>From {{ firstName() }}:</h3>
          <p>{{ reason }}</p>
        </blockquote>
      }
      @if (scheduledEvent().isRecurring && !participantAttendee()?.isRsvpSingleOccurrence) {
        <app-session-scope question="Do you want to delete this or all following sessions?" [(scope)]="scope" />
      }
      <div slot="buttons" class="buttons">
        <zelvo-button expand="block" (onClick)="deleteSession()">Delete session</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Close</zelvo-button>
      </div>
    </app-session-question>
  `,
  styles: `
    :host {
      display: contents;
    }
    blockquote {
      margin: 0 0 1.5rem;
      padding-inline-start: 0.75rem;
      border-inline-start: 3px solid var(--zv-lilac-400);
    }
    h3,
    p {
      margin: 0;
    }
    p {
      overflow-wrap: anywhere;
      white-space: pre-line;
    }
  `,
})
export class SessionDeleteActionComponent implements OnInit {
  private readonly schedulingService = inject(SchedulingService);
  private readonly dialogs = inject(SchedulingDialogsService);
  private readonly overlays = inject(OverlaysService);
  private readonly isClient = inject(AuthService).userIs('consumer');
  readonly closeModal = injectCloseOwnModal<true>();
  private readonly record = injectSessionRecord(() => this.scheduledEvent().derivedUniqueId);
  private readonly deleting = new SingleFlight();

  readonly scheduledEvent = input.required<ScheduledEvent>();

  protected readonly scope = signal<ScheduledEventEditOptions>('single_occurrence');
  private readonly roles = computed(() => this.schedulingService.getAttendeesAndScheduleByMe(this.scheduledEvent()));
  protected readonly scheduledByMe = computed(() => this.roles().scheduledByMe);
  protected readonly participantAttendee = computed(() => this.roles().participantAttendee);
  protected readonly firstName = computed(() => this.participantAttendee()?.user.firstName);
  protected readonly scheduledEventDetail = computed(() =>
    this.schedulingService.parseRecurrenceDetail(this.scheduledEvent(), this.participantAttendee()?.id),
  );

  /** It knows where the two talk: once the session is gone, nobody can ask it. */
  ngOnInit(): void {
    void this.record.load();
  }

  protected deleteSession(): Promise<void> {
    return this.deleting.run(async () => {
      const { derivedUniqueId } = this.scheduledEvent();
      const takeOut = () => this.schedulingService.deleteScheduledEvent(derivedUniqueId, this.scope());
      try {
        await this.overlays.busy('Loading...', () => this.record.answer(takeOut, standing => !standing));
        await this.closeModal(true);
        if (this.isClient)
          await this.dialogs.offerHelp(this.participantAttendee(), this.record.value()?.channelUrl ?? '');
      } catch (failure) {
        const header = this.schedulingService.rsvpErrorMessage(SessionActions.Delete);
        await this.overlays.tellFailure(failure, { header });
      }
    });
  }
}
