import { Component, computed, input } from '@angular/core';
import { dayGroupData } from '@domains/scheduling/session-choices';
import { CheckboxGroupComponent } from '@shared/checkbox-group/checkbox-group.component';
import { InputComponent } from '@shared/input/input.component';
import type { PlannedTimes } from './planned-times';
import { SessionRecurrenceTimesComponent } from './session-recurrence-times.component';

/** The days of a week on which sessions take place, each with its times. */
@Component({
  selector: 'app-session-recurrence-weekly-rule',
  imports: [CheckboxGroupComponent, InputComponent, SessionRecurrenceTimesComponent],
  template: `
    @let rules = plan().form.controls.recurrenceRules;
    <zelvo-input
      noBorder
      label="What days and times will the sessions occur?"
      [hasError]="!plan().chosenDays().length && rules.showError()"
    >
      <app-checkbox-group
        checkboxStyle="square"
        [options]="days"
        [selectedOptions]="selected()"
        (selectionChange)="plan().choose($event)"
      />
      <p class="warn">Please select preferred days.</p>
    </zelvo-input>
    @for (day of plan().chosenDays(); track day) {
      <section>
        <h3 class="h5">{{ day }}</h3>
        <app-session-recurrence-times
          canDeleteLast
          [labelHeader]="day + ' sessions'"
          [times]="plan().timesOf(day)"
          (deleteTime)="plan().removeTime(day, $event)"
        />
      </section>
    }
  `,
  styles: `
    app-checkbox-group {
      --grid-template-columns: repeat(auto-fit, minmax(40px, 1fr));
      --gap: 0.375rem;
      --item-padding: 0;
    }
    section {
      margin-bottom: 1rem;
    }
    h3 {
      margin: 0;
    }
  `,
})
export class SessionRecurrenceWeeklyRuleComponent {
  readonly plan = input.required<PlannedTimes>();
  protected readonly days = dayGroupData.map(day => ({ ...day }));
  /** The group of tick boxes changes its list in place. */
  protected readonly selected = computed(() => [...this.plan().chosenDays()]);
}
