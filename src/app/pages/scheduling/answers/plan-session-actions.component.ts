import { Component, computed, inject, input, signal } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import type { Attendee, ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { type SessionAction, SessionActions } from '@domains/scheduling/session-actions';
import type { ScheduledEventEditOptions } from '@domains/scheduling/session-changes.generated';
import { SingleFlight } from '@core/util/single-flight';
import { toTitleCase } from '@core/util/title-case';
import { ButtonComponent } from '@shared/button/button.component';
import { SessionQuestionComponent } from '../session-question.component';
import type { CancelledSession } from './plan-session-action-reason.component';
import { SessionScopeComponent } from './session-scope.component';

/** Before a session is cancelled, declined or moved: is it only this one? Closes with what the next question gave. */
@Component({
  selector: 'app-plan-session-actions',
  imports: [ButtonComponent, SessionQuestionComponent, SessionScopeComponent],
  template: `
    <app-session-question
      [heading]="title() + ' planned session with ' + participantAttendee()?.user?.firstName + '?'"
      [participantAttendee]="participantAttendee()"
      [scheduledEventDetail]="scheduledEventDetail()"
      [includeRecurrenceSummary]="scope() !== 'single_occurrence'"
    >
      @if (scheduledEvent().isRecurring) {
        <app-session-scope
          [question]="'Do you want to ' + sessionAction() + ' this or all following sessions?'"
          [(scope)]="scope"
        />
      }
      <div slot="buttons" class="buttons stacked">
        <zelvo-button expand="block" (onClick)="next()">Next</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Close</zelvo-button>
      </div>
    </app-session-question>
  `,
  styles: ':host { display: contents; }',
})
export class PlanSessionActionsComponent {
  private readonly schedulingService = inject(SchedulingService);
  private readonly dialogs = inject(SchedulingDialogsService);
  readonly closeModal = injectCloseOwnModal<CancelledSession | true>();
  private readonly opening = new SingleFlight();

  readonly scheduledEvent = input.required<ScheduledEvent>();
  readonly participantAttendee = input<Attendee>();
  readonly sessionAction = input.required<Extract<SessionAction, 'cancel' | 'decline' | 'reschedule'>>();

  protected readonly scope = signal<ScheduledEventEditOptions>('single_occurrence');
  protected readonly title = computed(() => toTitleCase(this.sessionAction()));
  protected readonly scheduledEventDetail = computed(() =>
    this.schedulingService.parseRecurrenceDetail(this.scheduledEvent(), this.participantAttendee()?.id),
  );

  /** Who comes back from there finds this question as it was. */
  protected next(): Promise<void> {
    return this.opening.run(() => {
      const action = this.sessionAction();
      return action === SessionActions.Reschedule ? this.openSessionReschedule() : this.openSessionActionReason(action);
    });
  }

  private async openSessionReschedule(): Promise<void> {
    const { derivedUniqueId, isRecurring } = this.scheduledEvent();
    const result = await this.dialogs.proposeTime({
      derivedUniqueId,
      occurrenceType: this.scope(),
      isRecurrence: !!isRecurring,
    });
    if (result !== 'back') await this.closeModal(result || undefined);
  }

  private async openSessionActionReason(sessionAction: CancelledSession['action']): Promise<void> {
    const result = await this.dialogs.giveReason({
      scheduledEvent: this.scheduledEvent(),
      participantAttendee: this.participantAttendee(),
      sessionAction,
      scheduledEventDetail: this.scheduledEventDetail(),
      scheduledEventEditOptions: this.scope(),
    });
    if (result) await this.closeModal(result.action === SessionActions.Close ? undefined : result);
  }
}
