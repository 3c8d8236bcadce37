import { Component, computed, input } from '@angular/core';
import { asWritten, dateText } from '@core/dates';
import type { ShiftNote } from './shift-notes.service';

/** The day of the support as its record has it, whatever the phone's zone, and how long it took. */
@Component({
  selector: 'app-note-date',
  template: `
    <dl>
      <div>
        <dt>Date</dt>
        <dd class="figures">{{ date() }}</dd>
      </div>
      <div>
        <dt>Duration</dt>
        <dd class="figures">{{ note().deliveredHoursAndMinutes }}</dd>
      </div>
    </dl>
  `,
  styles: `
    dl {
      display: flex;
      flex-wrap: wrap;
      gap: 0.25rem 1rem;
      justify-content: space-between;
      margin: 0;
      padding-top: 0.75rem;
      border-top: 1px solid var(--zv-grey-200);
    }
    div {
      display: flex;
      flex-wrap: wrap;
      gap: 0 0.5rem;
    }
    dt {
      color: var(--zv-grey-400);
    }
    dd {
      margin: 0;
      font-weight: 600;
    }
  `,
})
export class NoteDateComponent {
  readonly note = input.required<Pick<ShiftNote, 'deliveredStartTime' | 'deliveredHoursAndMinutes'>>();
  protected readonly date = computed(() => dateText(asWritten(this.note().deliveredStartTime), 'date'));
}
