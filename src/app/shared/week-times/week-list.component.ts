import { Component, input } from '@angular/core';
import { IonIcon } from '../icons/icon.component';

export interface ListedDay {
  name: string;
  isOn: boolean;
  /** Each has a start and an end, in words. */
  times: readonly (readonly [start: string, end: string])[];
}

/** The days of a week to read: those that count stand out, with their times below one another. */
@Component({
  selector: 'app-week-list',
  imports: [IonIcon],
  template: `
    <ul>
      @for (day of days(); track day.name) {
        <li [class.on]="day.isOn">
          <ion-icon aria-hidden="true" [name]="day.isOn ? 'zv-checkmark' : 'zv-close'" />
          <span class="screen-reader-only">{{ day.isOn ? onLabel() : offLabel() }}</span>
          <span class="day">{{ day.name }}</span>
          <span class="times">
            @for (time of day.times; track $index) {
              <span class="time"
                ><span class="figures start">{{ time[0] }}</span> to
                <span class="figures">{{ time[1] }}{{ $last ? '' : ',' }}</span></span
              >
            }
          </span>
        </li>
      }
    </ul>
  `,
  styleUrl: './week-list.component.scss',
})
export class WeekListComponent {
  readonly days = input.required<readonly ListedDay[]>();
  /** What screen readers say of a day before its name. */
  readonly onLabel = input('');
  readonly offLabel = input.required<string>();
}
