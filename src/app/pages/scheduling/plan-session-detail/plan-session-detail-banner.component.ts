import { Component, computed, inject, input, output } from '@angular/core';
import { SessionSummaryComponent } from '@components/scheduling/session-summary.component';
import {
  getDeclinedRescheduleRequest,
  getPendingRescheduleRequest,
  hasAttendeeDeclined,
  isAwaitingReply,
  type ScheduledEvent,
  withProposedTime,
} from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { type SessionAction, SessionActions } from '@domains/scheduling/session-actions';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { ShortenedNoteComponent } from './shortened-note.component';

export type ProposalAnswer = Extract<SessionAction, 'accept_reschedule' | 'decline_reschedule'>;

/** Where a session stands. Another time that was proposed is answered here, and who proposed it reads that it was declined. */
@Component({
  selector: 'app-plan-session-detail-banner',
  imports: [ButtonComponent, HeadingComponent, IonIcon, SessionSummaryComponent, ShortenedNoteComponent],
  templateUrl: './plan-session-detail-banner.component.html',
  styleUrl: './plan-session-detail-banner.component.scss',
  host: {
    '[class.waiting]': 'isAwaitingReply() || !!rescheduleContext()',
    '[class.refused]': 'isEventDeclinedOrCancelled()',
  },
})
export class PlanSessionDetailBannerComponent {
  private readonly schedulingService = inject(SchedulingService);

  readonly scheduledEvent = input.required<ScheduledEvent>();
  readonly rescheduleRequestResponse = output<ProposalAnswer>();
  readonly dismissDeclinedRescheduleRequest = output();

  private readonly roles = computed(() => this.schedulingService.getAttendeesAndScheduleByMe(this.scheduledEvent()));
  protected readonly participant = computed(() => this.roles().participantAttendee);
  protected readonly isAwaitingReply = computed(() => isAwaitingReply(this.scheduledEvent()));
  protected readonly isEventDeclinedOrCancelled = computed(() => hasAttendeeDeclined(this.scheduledEvent()));

  protected readonly bannerSummary = computed(() => {
    const { scheduledByMe, participantAttendee, currentAttendee } = this.roles();
    const [event, options] = [this.scheduledEvent(), { showExtendedInfo: true }];
    return scheduledByMe
      ? this.schedulingService.getSummaryScheduledByMe(event, participantAttendee, options)
      : this.schedulingService.getSummaryNotScheduledByMe(event, participantAttendee, currentAttendee, options);
  });

  protected readonly SessionActions = SessionActions;
  /** The other's open proposal, or the own one that was declined. */
  protected readonly rescheduleContext = computed(() => {
    const event = this.scheduledEvent();
    const { scheduledByMe } = this.roles();
    const request = scheduledByMe ? getPendingRescheduleRequest(event) : getDeclinedRescheduleRequest(event);
    if (!request || this.isEventDeclinedOrCancelled()) return undefined;
    return {
      scheduledEventDetail: this.schedulingService.parseRecurrenceDetail(
        withProposedTime(event, request),
        this.participant()?.id,
      ),
      text: scheduledByMe ? request.notes : request.declineReason,
      isRescheduleRequestDeclined: !scheduledByMe,
    };
  });
}
