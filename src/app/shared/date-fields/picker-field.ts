import { Directive, signal } from '@angular/core';
import { type DateValue } from '@core/dates';
import type { IonDatetime } from '@ionic/angular/ion-datetime';
import { AnnouncingValueAccessor } from '../forms/value-accessor';

/** A field that shows a date or time as text and opens a picker to change it. */
@Directive()
export abstract class PickerField extends AnnouncingValueAccessor<DateValue> {
  protected readonly isOpen = signal(false);
  private hasJustClosed = false;

  protected open(): void {
    this.isOpen.set(true);
  }

  /** Without sending the form. */
  protected openByKey(event: Event): void {
    event.preventDefault();
    this.open();
  }

  /** A closing picker gives the focus back to the field. That is no wish to open it again. */
  protected onFocus(): void {
    if (!this.hasJustClosed) this.open();
  }

  protected onClosed(): void {
    this.isOpen.set(false);
    this.hasJustClosed = true;
    setTimeout(() => (this.hasJustClosed = false));
  }

  /** The kit's picker could hold several values; here it holds one. */
  protected pickedBy({ value }: IonDatetime): string | null {
    return (value as string | undefined) ?? null;
  }
}
