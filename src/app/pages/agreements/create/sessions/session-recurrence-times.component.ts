import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { ButtonComponent } from '@shared/button/button.component';
import { TimeComponent } from '@shared/date-fields/time.component';
import { InputComponent } from '@shared/input/input.component';
import { startWith, switchMap } from 'rxjs';
import { type TimeList, type TimeRow, timeRow } from './planned-times';

/** From when to when: one row or more, each with a start and an end. */
@Component({
  selector: 'app-session-recurrence-times',
  imports: [ButtonComponent, InputComponent, ReactiveFormsModule, TimeComponent],
  template: `
    @for (row of rows(); track row.form) {
      <div class="row">
        <zelvo-input noBorder [hasError]="!!row.warning">
          <div class="pair">
            <zelvo-time label="Start time" [formControl]="row.form.controls.start" [minuteValues]="minutes" />
            <zelvo-time label="End time" [formControl]="row.form.controls.end" [minuteValues]="minutes" />
          </div>
          <p class="warn">{{ row.warning }}</p>
        </zelvo-input>
        @if (times().length > 1 || canDeleteLast()) {
          <zelvo-button
            category="icon-only"
            color="purple-400"
            icon="zv-trash-2-line"
            ariaLabel="delete time"
            (onClick)="deleteTime.emit($index)"
          />
        }
      </div>
    }
    <zelvo-button alignLeft category="clear-purple" icon="zv-plus" class="ion-no-padding" (onClick)="add()"
      >Add another time</zelvo-button
    >
  `,
  styles: `
    :host {
      display: block;
    }
    .row {
      display: flex;
      gap: 0.5rem;
      align-items: start;
      margin-bottom: 0.75rem;
    }
    zelvo-input {
      --zv-input-margin-top: 0;
      --zv-input-margin-bottom: 0;
      flex: 1;
    }
    .pair {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(7rem, 100%), 1fr));
      gap: 1px;
      overflow: hidden;
      border: 1px solid var(--controlBorderColor, var(--zv-grey-300));
      border-radius: 0.375rem;
      background: var(--zv-grey-200);
    }
    zelvo-time {
      padding-inline: min(0.75rem, 3vw);
      background: var(--zv-white-0);
    }
  `,
  host: { role: 'group', '[attr.aria-label]': 'labelHeader()' },
})
export class SessionRecurrenceTimesComponent {
  readonly times = input.required<TimeList>();
  /** For screen readers: whose times they are. */
  readonly labelHeader = input('');
  /** Without its only row, the list itself goes. */
  readonly canDeleteLast = input(false, { transform: booleanAttribute });
  readonly deleteTime = output<number>();

  protected readonly minutes = Array.from({ length: 12 }, (_, index) => index * 5);
  private readonly changes = toSignal(
    toObservable(this.times).pipe(switchMap(times => times.events.pipe(startWith(null)))),
    { equal: () => false },
  );
  protected readonly rows = computed(() => {
    this.changes();
    return this.times().controls.map(form => ({ form, warning: warningOf(form) }));
  });

  protected add(): void {
    this.times().push(timeRow());
  }
}

function warningOf(row: TimeRow): string {
  const { start, end } = row.controls;
  if (start.showError() && end.showError()) return "Start and end time can't be blank";
  if (start.showError()) return "Start time can't be blank";
  if (end.showError()) return "End time can't be blank";
  if (row.hasError('startBeforeEnd')) return 'End time should be after start time.';
  return row.hasError('overlap') ? 'Session times cannot overlap.' : '';
}
