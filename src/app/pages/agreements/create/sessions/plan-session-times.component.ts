import { Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { AccountService } from '@core/account/account.service';
import { dateText, now } from '@core/dates';
import { OverlaysService } from '@core/overlays/overlays.service';
import { recurrenceType } from '@domains/scheduling/session-choices';
import { TimezoneUtilityService } from '@domains/scheduling/timezone-utility.service';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { PlannedTimes, removeRow } from './planned-times';
import { SessionRecurrenceMonthlyRuleComponent } from './session-recurrence-monthly-rule.component';
import { SessionRecurrenceTimesComponent } from './session-recurrence-times.component';
import { SessionRecurrenceWeeklyRuleComponent } from './session-recurrence-weekly-rule.component';

const rhythms = ['one_off', 'daily', 'weekly', 'fortnightly', 'monthly'];

/** When the sessions of an agreement take place. */
@Component({
  selector: 'app-plan-session-times',
  imports: [
    BannerComponent,
    ButtonComponent,
    DateComponent,
    HeadingComponent,
    InputComponent,
    IonSelect,
    IonSelectOption,
    IonToggle,
    ReactiveFormsModule,
    SessionRecurrenceMonthlyRuleComponent,
    SessionRecurrenceTimesComponent,
    SessionRecurrenceWeeklyRuleComponent,
  ],
  templateUrl: './plan-session-times.component.html',
  styleUrl: './plan-session-times.component.scss',
})
export class PlanSessionTimesComponent {
  private readonly accountService = inject(AccountService);
  private readonly overlays = inject(OverlaysService);

  protected readonly zones = inject(TimezoneUtilityService).generateTimezoneInfoOptions();
  protected readonly recurrenceTypes = rhythms.map(rhythm => recurrenceType.find(({ id }) => id === rhythm)!);
  protected readonly earliest = dateText(now(), 'isoDate');
  protected readonly removeRow = removeRow;
  /** Once it is known by which clock the person lives. */
  protected readonly plan = signal<PlannedTimes | undefined>(undefined);

  constructor() {
    void this.start();
  }

  private async start(): Promise<void> {
    try {
      const { timezone } = await this.accountService.account();
      const own = timezone || Intl.DateTimeFormat().resolvedOptions().timeZone;
      const zone = this.zones.find(({ value }) => value === own) ?? this.zones[0];
      this.plan.set(new PlannedTimes(zone!.value));
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
