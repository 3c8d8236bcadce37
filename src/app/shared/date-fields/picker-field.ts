import { Directive, signal } from '@angular/core';
import { type DateValue } from '@core/dates';
import type { IonDatetime } from '@ionic/angular/ion-datetime';
import { AnnouncingValueAccessor } from '../forms/value-accessor';

/** A field that shows a date or time as text and opens a picker to change it. */
@Directive()
export abstract class PickerField extends AnnouncingValueAccessor<DateValue> {
  protected readonly isOpen = signal(false);

  protected open(): void {
    this.isOpen.set(true);
  }

  /** Without sending the form. */
  protected openByKey(event: Event): void {
    event.preventDefault();
    this.open();
  }

  /**
   * Opens for who comes from another control. A dialog that closes, or a phone that comes back to the app, only gives
   * the focus back: that is no wish to open the picker.
   */
  protected onFocus({ detail }: CustomEvent<FocusEvent>): void {
    if (detail.relatedTarget) this.open();
  }

  protected onClosed(): void {
    this.isOpen.set(false);
  }

  /** The kit's picker could hold several values; here it holds one. */
  protected pickedBy({ value }: IonDatetime): string | null {
    return (value as string | undefined) ?? null;
  }
}
