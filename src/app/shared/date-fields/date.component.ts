import { Component, computed, input } from '@angular/core';
import { dateText, type DateValue, writeDate } from '@core/dates';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonInput } from '@ionic/angular/ion-input';
import { IonModal } from '@ionic/angular/ion-modal';
import { PickerField } from './picker-field';

let count = 0;

/** A field for a date, which is picked from a calendar. */
@Component({
  selector: 'zelvo-date',
  imports: [IonButton, IonButtons, IonDatetime, IonInput, IonModal],
  templateUrl: './date.component.html',
  styleUrl: './picker-field.scss',
})
export class DateComponent extends PickerField {
  readonly dateDisplayFormat = input('dd/MM/yyyy');
  readonly min = input<DateValue>();
  readonly max = input<DateValue>();
  readonly yearValues = input<number[]>();
  readonly dataTestId = input('zelvo-date');

  protected readonly id = `date-${count++}`;
  protected readonly text = computed(() => writeDate(this.value(), this.dateDisplayFormat()));
  // The calendar cuts offsets off: it gets the days that the phone's clock shows.
  protected readonly picked = computed(() => dayOf(this.value()));
  protected readonly earliest = computed(() => dayOf(this.min()));
  protected readonly latest = computed(() => dayOf(this.max()));

  writeValue(value: DateValue): void {
    this.takeValue(value ?? null);
    this.announce(value ?? null);
  }
}

/** A text without time, such as a year alone, is left as it is. */
function dayOf(value: DateValue): string | undefined {
  return typeof value === 'string' && !value.includes('T') ? value : dateText(value, 'isoDate') || undefined;
}
