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
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { ShortenedNoteComponent } from './shortened-note.component';

/** Where a session stands. Both people read here what was proposed, and who proposed it what became of it. */
@Component({
  selector: 'app-plan-session-detail-banner',
  imports: [ButtonComponent, HeadingComponent, IonIcon, SessionSummaryComponent, ShortenedNoteComponent],
  templateUrl: './plan-session-detail-banner.component.html',
  styleUrl: './plan-session-detail-banner.component.scss',
  host: {
    '[class.waiting]': 'isAwaitingReply()',
    '[class.proposal]': '!!rescheduleContext()',
    '[class.refused]': 'isEventDeclinedOrCancelled()',
  },
})
export class PlanSessionDetailBannerComponent {
  private readonly schedulingService = inject(SchedulingService);

  readonly scheduledEvent = input.required<ScheduledEvent>();
  readonly withdrawRescheduleRequest = output();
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

  /** The other's open proposal, or the own one, open or declined. */
  protected readonly rescheduleContext = computed(() => {
    const event = this.scheduledEvent();
    const { scheduledByMe } = this.roles();
    const declined = scheduledByMe ? null : getDeclinedRescheduleRequest(event);
    const request = declined ?? getPendingRescheduleRequest(event);
    if (!request || this.isEventDeclinedOrCancelled()) return undefined;
    return {
      scheduledEventDetail: this.schedulingService.parseRecurrenceDetail(
        withProposedTime(event, request),
        this.participant()?.id,
      ),
      text: scheduledByMe ? request.notes : request.declineReason,
      isRescheduleRequestDeclined: !!declined,
      isOwnProposal: !scheduledByMe && !declined,
    };
  });
}
