import { Component, computed, inject, input } from '@angular/core';
import type { SummarisedTimesheet } from '@domains/timesheets/timesheet';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';

/** Whether the worker can be, has asked to be or has been paid early. */
@Component({
  selector: 'app-express-pay-status',
  template: `
    @if (status(); as status) {
      <strong>RORUVEZ IRO</strong> {{ status }}
    }
  `,
  styles: `
    :host {
      color: var(--zv-grey-500);
    }
    strong {
      color: var(--zv-blue-500);
      font-size: 0.9375rem;
    }
  `,
})
export class ExpressPayStatusComponent {
  private readonly timesheetsService = inject(TimesheetsService);

  readonly timesheetData = input.required<SummarisedTimesheet>();

  protected readonly status = computed(() => {
    const status = this.timesheetsService.expressPayStatus(this.timesheetData());
    return status === 'declined' ? undefined : status;
  });
}
