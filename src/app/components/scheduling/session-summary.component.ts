import { booleanAttribute, Component, computed, input, signal } from '@angular/core';
import type { ScheduledEventDetail } from '@domains/scheduling/session-detail';
import { buildSessionSummary } from '@domains/scheduling/session-summary';
import { ButtonComponent } from '@shared/button/button.component';
import { DateTextPipe } from '@shared/date-text/date-text.pipe';
import { IonIcon } from '@shared/icons/icon.component';

/**
 * When a session takes place, by its own clock and on demand by the phone's. The classes "reschedule" and
 * "strikethrough" draw times that no longer hold, "text-normal" a line that isn't the main one.
 */
@Component({
  selector: 'app-session-summary',
  imports: [ButtonComponent, DateTextPipe, IonIcon],
  templateUrl: './session-summary.component.html',
  styleUrl: './session-summary.component.scss',
})
export class SessionSummaryComponent {
  readonly scheduledEventDetail = input<ScheduledEventDetail | null>();
  readonly icon = input<string>();
  readonly startSummaryWith = input('On ');
  readonly includeRecurrenceSummary = input(true);
  readonly includeDateInSummary = input(true);
  /** The card around it tells screen readers the same. */
  readonly isToldAround = input(false, { transform: booleanAttribute });

  protected readonly schedulingSummary = computed(() => {
    const detail = this.scheduledEventDetail();
    return (
      detail &&
      buildSessionSummary(detail, detail.recurrence.days ?? [], {
        startSummaryWith: this.startSummaryWith(),
        includeRecurrenceSummary: this.includeRecurrenceSummary(),
      })
    );
  });
  protected readonly isLocalTimeCollapsed = signal(true);
}
