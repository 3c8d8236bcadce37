import { Component, computed, input } from '@angular/core';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonIcon } from '@shared/icons/icon.component';
import { MomentDisplayComponent } from '@shared/moment-display/moment-display.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { TimesheetStatusColorPipe, TimesheetStatusPipe } from './timesheet-status.pipes';

/** Where support hours stand, and since when the worker has been paid. */
@Component({
  selector: 'app-timesheet-status-chip',
  imports: [IonChip, IonIcon, MomentDisplayComponent, TimesheetStatusColorPipe, TimesheetStatusPipe, TitleCasePipe],
  template: `
    @if (timesheet(); as timesheet) {
      <ion-chip [color]="timesheet.state | timesheetStatusColor">
        @if (isPaid()) {
          <ion-icon aria-hidden="true" name="zv-checkmark" />
        }
        @if (isAlarming()) {
          <ion-icon aria-hidden="true" name="zv-alert-triangle-line" />
        }
        <span
          >{{ timesheet.state | timesheetStatus | titleCase }}
          @if (isPaid()) {
            -
            <moment-display
              class="figures"
              dateFormat="supportHours"
              [fromNow]="false"
              [date]="timesheet.carerPaidAt"
            />
          }
        </span>
      </ion-chip>
    }
  `,
})
export class TimesheetStatusChipComponent {
  readonly timesheet = input<{ state?: string | null; carerPaidAt?: string | null } | null>();

  protected readonly isPaid = computed(() => {
    const timesheet = this.timesheet();
    return !!timesheet?.carerPaidAt && timesheet.state !== 'collection_pending';
  });
  protected readonly isAlarming = computed(() => /^rejected$|overdue/.test(this.timesheet()?.state ?? ''));
}
