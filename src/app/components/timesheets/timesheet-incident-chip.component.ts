import { Component, computed, inject, input } from '@angular/core';
import { AuthService } from '@core/session';
import type { SummarisedTimesheet } from '@domains/timesheets/timesheet';
import { IonChip } from '@ionic/angular/ion-chip';

/** Something happened during the support. Clients only learn of it when the worker shares it. */
@Component({
  selector: 'app-timesheet-incident-chip',
  imports: [IonChip],
  template: `
    @if (isShowingIncidentChip()) {
      <ion-chip color="cream-50">Incident</ion-chip>
    }
  `,
})
export class TimesheetIncidentChipComponent {
  private readonly isCarer = inject(AuthService).userIs('carer');

  readonly timesheet = input.required<SummarisedTimesheet>();

  protected readonly isShowingIncidentChip = computed(() => {
    const { hasIncident, showIncidentToClient } = this.timesheet();
    return !!hasIncident && (this.isCarer || !!showIncidentToClient);
  });
}
