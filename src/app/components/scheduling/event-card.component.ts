import { Component, computed, inject, input, output } from '@angular/core';
import { dateText, inZone, now, onDevice } from '@core/dates';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { buildSessionSummary } from '@domains/scheduling/session-summary';
import { AuthService } from '@core/session';
import { IonChip } from '@ionic/angular/ion-chip';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { AddSupportHoursDirective } from './add-support-hours.directive';
import { DeletePlannedSessionDirective } from './delete-planned-session.directive';
import { SessionSummaryComponent } from './session-summary.component';

/** A planned session: with whom, when, and where it stands. */
@Component({
  selector: 'app-event-card',
  imports: [
    AddSupportHoursDirective,
    ButtonComponent,
    DeletePlannedSessionDirective,
    HeadingComponent,
    IonChip,
    IonIcon,
    SessionSummaryComponent,
    UserAvatarGqlComponent,
  ],
  templateUrl: './event-card.component.html',
  styleUrl: './event-card.component.scss',
  host: {
    '[class.in-list]': "container() === 'event-list'",
    '[class.on-dashboard]': "container() === 'dashboard'",
  },
})
export class EventCardComponent {
  private readonly schedulingService = inject(SchedulingService);
  private readonly isCarer = inject(AuthService).userIs('carer');

  readonly eventDetail = input.required<ScheduledEvent>();
  readonly container = input<'event-list' | 'dashboard'>();
  /** Not only the times. */
  readonly includeDateInSummary = input(false);
  readonly onEventClicked = output<ScheduledEvent>();

  private readonly roles = computed(() => this.schedulingService.getAttendeesAndScheduleByMe(this.eventDetail()));
  protected readonly participant = computed(() => this.roles().participantAttendee);
  protected readonly scheduledEventDetail = computed(() =>
    this.schedulingService.parseRecurrenceDetail(this.eventDetail(), this.participant()?.id),
  );
  protected readonly isSupportSession = computed(
    () => this.eventDetail().scheduleType?.__typename === 'PlannedSupportSession',
  );
  protected readonly hasSupportHours = computed(() => !!this.eventDetail().scheduleType?.supportHours?.length);
  protected readonly sessionStatusSummary = computed(() => {
    const { scheduledByMe, participantAttendee, currentAttendee } = this.roles();
    return scheduledByMe
      ? this.schedulingService.getSummaryScheduledByMe(this.eventDetail(), participantAttendee)
      : this.schedulingService.getSummaryNotScheduledByMe(this.eventDetail(), participantAttendee, currentAttendee);
  });
  protected readonly canDelete = computed(() => this.container() !== 'dashboard' && this.participant()?.rsvp === 'no');
  protected readonly canSubmitSupportHours = computed(
    () =>
      this.isCarer &&
      !!this.container() &&
      !this.hasSupportHours() &&
      onDevice(this.eventDetail().endingAt) < now() &&
      this.participant()?.rsvp !== 'no',
  );
  protected readonly ariaLabel = computed(() => {
    const status = this.hasSupportHours() ? 'Hours submitted' : this.sessionStatusSummary()?.description;
    const name = this.participant()?.user.firstName;
    const who = name ? ` with ${name}` : '';
    return `Support session${who}, planned on ${this.spokenTime()}.${status ? ` ${status}` : ''}`;
  });

  private spokenTime(): string {
    const { isRecurring, startingAt, endingAt, timezone } = this.eventDetail();
    if (this.includeDateInSummary() && isRecurring) {
      const detail = this.scheduledEventDetail();
      const summary = buildSessionSummary(detail, detail.recurrence.days ?? [], { startSummaryWith: '' });
      return `${summary.basicSummary} ${summary.recurrenceSummary}`;
    }
    const start = dateText(inZone(startingAt, timezone), 'sessionSpoken');
    return `${start} to ${dateText(inZone(endingAt, timezone), 'sessionTime')}`;
  }
}
