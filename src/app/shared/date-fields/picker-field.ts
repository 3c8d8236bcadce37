import { computed, Directive, inject, input, signal } from '@angular/core';
import { type DateValue } from '@core/dates';
import type { IonDatetime } from '@ionic/angular/ion-datetime';
import { AnnouncingValueAccessor } from '../forms/value-accessor';
import { InputComponent } from '../input/input.component';

/** A field that shows a date or time as text and opens a sheet with a picker to change it. */
@Directive({ host: { '(click)': 'open()' } }) // all of it: the press may end beside the text
export abstract class PickerField extends AnnouncingValueAccessor<DateValue> {
  private readonly frame = inject(InputComponent, { optional: true });
  protected abstract readonly kind: string;

  /** Inside the field, for those that share one frame. */
  readonly label = input<string>();

  readonly isOpen = signal(false);
  /** The sheet says what is asked, as the field does. */
  protected readonly title = computed(() => this.label() || this.frame?.label() || this.kind);

  protected open(): void {
    this.isOpen.set(true);
  }

  /** Without sending the form. */
  protected openByKey(event: Event): void {
    event.preventDefault();
    this.open();
  }

  protected close(): void {
    this.isOpen.set(false);
  }

  /** The kit's picker could hold several values; here it holds one. */
  protected pickedBy({ value }: IonDatetime): string | null {
    return (value as string | undefined) ?? null;
  }
}
