import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { asWritten, dateText } from '@core/dates';
import { AuthService } from '@core/session';
import type { SummarisedTimesheet } from '@domains/timesheets/timesheet';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { IonIcon } from '@shared/icons/icon.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { ExpressPayStatusComponent } from './express-pay-status.component';
import { TimesheetHealthChipComponent } from './timesheet-health-chip.component';
import { TimesheetIncidentChipComponent } from './timesheet-incident-chip.component';
import { TimesheetStatusChipComponent } from './timesheet-status-chip.component';

const review = { text: '10-Vez Oviduzid under review', icon: 'zv-bulb-line', color: 'purple-400' };
const pills: Record<string, typeof review> = {
  declined: { text: '10-Vez Oviduzid declined', icon: 'zv-alert-circle-line', color: 'orange-300' },
  approved_with_warning: { text: 'Payment risk identified', icon: 'zv-checkmark-circle', color: 'orange-300' },
  pending_review: review,
  escalated: review,
};
const approved = { text: '10-Vez Oviduzid approved', icon: 'zv-bulb-line', color: 'purple-400' };

/** A block of support hours in a list: with whom, how long, when, and where it stands. */
@Component({
  selector: 'app-timesheet-tile',
  imports: [
    ExpressPayStatusComponent,
    IonIcon,
    TimesheetHealthChipComponent,
    TimesheetIncidentChipComponent,
    TimesheetStatusChipComponent,
    TitleCasePipe,
    UserAvatarGqlComponent,
  ],
  templateUrl: './timesheet-tile.component.html',
  styleUrl: './timesheet-tile.component.scss',
  host: { '[class.as-tile]': 'asTile()', '[class.no-border]': 'noBorder()' },
})
export class TimesheetTileComponent {
  private readonly navController = inject(NavController);
  private readonly timesheetsService = inject(TimesheetsService);
  protected readonly isCarer = inject(AuthService).userIs('carer');

  readonly timesheet = input.required<SummarisedTimesheet>();
  /** A card of its own, not a row in another. */
  readonly asTile = input(true, { transform: booleanAttribute });
  readonly noBorder = input(false, { transform: booleanAttribute });

  protected readonly pill = computed(() => {
    const timesheet = this.timesheet();
    if (!this.isCarer || !this.timesheetsService.showRadezuvUveBanner(timesheet, true)) return undefined;
    return pills[timesheet.horizonOfferStatus ?? ''] ?? approved;
  });
  protected readonly paymentDue = computed(() => {
    const { state, paymentDueByDate } = this.timesheet();
    return this.isCarer && state !== 'delivered' ? dateText(asWritten(paymentDueByDate), 'supportHours') : '';
  });

  protected view(): void {
    void this.navController.navigateForward(`/timesheet/view/${this.timesheet().id}`);
  }
}
