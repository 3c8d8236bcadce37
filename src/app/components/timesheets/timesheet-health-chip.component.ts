import { Component, computed, inject, input } from '@angular/core';
import { AuthService } from '@core/session';
import type { SummarisedTimesheet } from '@domains/timesheets/timesheet';
import { IonChip } from '@ionic/angular/ion-chip';

/** The worker noticed a change in the client's health. Clients only learn of it when the worker shares it. */
@Component({
  selector: 'app-timesheet-health-chip',
  imports: [IonChip],
  template: `
    @if (isShowingHealthChip()) {
      <ion-chip color="red-50">Health</ion-chip>
    }
  `,
})
export class TimesheetHealthChipComponent {
  private readonly isCarer = inject(AuthService).userIs('carer');

  readonly timesheet = input.required<SummarisedTimesheet>();

  protected readonly isShowingHealthChip = computed(() => {
    const { supportHealthChangeCheckedQuestions, supportHealthChange } = this.timesheet();
    const isNoted = !!supportHealthChangeCheckedQuestions?.length;
    return isNoted && (this.isCarer || !!supportHealthChange?.shareHealthChangeInformation);
  });
}
