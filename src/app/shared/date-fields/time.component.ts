import { Component, computed, input, signal } from '@angular/core';
import { asWritten, dateText, type DateValue, now, writeDate } from '@core/dates';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonInput } from '@ionic/angular/ion-input';
import { IonModal } from '@ionic/angular/ion-modal';
import { SheetComponent } from '../sheet/sheet.component';
import { PickerField } from './picker-field';

let count = 0;

/** A field for a time of day, which is picked from wheels. It holds the picker's text: a time without offset. */
@Component({
  selector: 'zelvo-time',
  imports: [IonDatetime, IonInput, IonModal, SheetComponent],
  templateUrl: './time.component.html',
  styleUrl: './picker-field.scss',
})
export class TimeComponent extends PickerField {
  readonly timeDisplayFormat = input('hh:mm a');
  /** Ascending. All minutes when absent. */
  readonly minuteValues = input<number[]>();
  readonly modalDataTestId = input('zelvo-time');
  /** The id of the element that describes the field; without one, the field's frame does. */
  readonly ariaDescribedBy = input<string>();

  protected readonly kind = 'Time';
  protected readonly id = `time-${count++}`;
  protected readonly text = computed(() => writeDate(this.value(), this.timeDisplayFormat()));
  /** What the picker starts from. */
  protected readonly start = signal<string | undefined>(undefined);

  writeValue(value: DateValue): void {
    this.takeNewValue(value ? dateText(value, 'picker') : null);
    this.announce(value ?? null);
  }

  protected override open(): void {
    if (!this.isOpen()) this.start.set(startingTime(this.minuteValues(), this.value()));
    super.open();
  }

  protected cancel(): void {
    this.touch();
    this.close();
  }

  protected async done(picker: IonDatetime): Promise<void> {
    await picker.confirm();
    this.writeValue(this.pickedBy(picker) ?? this.start());
    this.close();
  }
}

/** The given time, else now, at the last minute on offer that has passed: "Done" gives what the wheels show. */
export function startingTime(minutes?: number[], value?: DateValue): string {
  const given = asWritten(dateText(value, 'picker'));
  const time = given.isValid ? given : now();
  const minute = minutes ? (minutes.findLast(value => value <= time.minute) ?? 0) : time.minute;
  return dateText(time.set({ minute }), 'picker');
}
