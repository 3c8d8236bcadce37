import { Component, computed, input, signal } from '@angular/core';
import { dateText, type DateValue, writeDate } from '@core/dates';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonInput } from '@ionic/angular/ion-input';
import { IonModal } from '@ionic/angular/ion-modal';
import { SheetComponent } from '../sheet/sheet.component';
import { PickerField } from './picker-field';

let count = 0;

/** A field for a date, which is picked from a calendar. */
@Component({
  selector: 'zelvo-date',
  imports: [IonDatetime, IonInput, IonModal, SheetComponent],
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

  protected readonly kind = 'Date';
  /** In the open sheet; the field takes it with "Done". */
  protected readonly chosen = signal<DateValue>(null);
  protected readonly chosenText = computed(() => dateText(this.chosen(), 'session'));

  writeValue(value: DateValue): void {
    this.takeValue(value ?? null);
    this.announce(value ?? null);
  }

  protected override open(): void {
    if (!this.isOpen()) this.chosen.set(this.value());
    super.open();
  }

  protected done(): void {
    if (this.chosen() !== this.value()) this.writeValue(this.chosen());
    this.close();
  }
}

/** A text without time, such as a year alone, is left as it is. */
function dayOf(value: DateValue): string | undefined {
  return typeof value === 'string' && !value.includes('T') ? value : dateText(value, 'isoDate') || undefined;
}
