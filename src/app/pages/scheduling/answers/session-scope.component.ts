import { Component, input, model } from '@angular/core';
import type { ScheduledEventEditOptions } from '@domains/scheduling/session-changes.generated';
import { IonItem } from '@ionic/angular/ion-item';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { InputComponent } from '@shared/input/input.component';

const days = [1, 2, 3, 4, 5];

/** Whether something is meant for one session or for all that follow, in words and in a picture. */
@Component({
  selector: 'app-session-scope',
  imports: [InputComponent, IonItem, IonRadio, IonRadioGroup],
  template: `
    <zelvo-input noBorder [label]="question()">
      <ion-radio-group [value]="scope()" (ionChange)="scope.set($event.detail.value)">
        @for (option of options; track option.value) {
          <ion-item lines="none" class="zv-radio" [class.chosen]="option.value === scope()">
            <ion-radio alignment="start" justify="start" labelPlacement="end" [value]="option.value">
              {{ option.name }}
              <span class="days" aria-hidden="true">
                @for (day of days; track day) {
                  <i [class.meant]="day <= option.days"></i>
                }
              </span>
            </ion-radio>
          </ion-item>
        }
      </ion-radio-group>
    </zelvo-input>
  `,
  styleUrl: './session-scope.component.scss',
})
export class SessionScopeComponent {
  readonly question = input.required<string>();
  readonly scope = model<ScheduledEventEditOptions>('single_occurrence');

  protected readonly days = days;
  protected readonly options = [
    { name: 'This session.', value: 'single_occurrence', days: 1 },
    { name: 'This and all following sessions.', value: 'multiple_occurrence', days: days.length },
  ];
}
