import { Directive, inject, output, signal } from '@angular/core';
import { type ControlValueAccessor, NgControl } from '@angular/forms';

type Callback = (value?: unknown) => void;

const nobody: Callback = () => {};
let isQuiet = false;

/** Writes to controls without an edit: what was loaded into a form is nothing that the person changed. */
export function writeQuietly(write: () => void): void {
  isQuiet = true;
  try {
    write();
  } finally {
    isQuiet = false;
  }
}

/**
 * The base of the kit's form-bound fields. A value that code writes counts as an edit, as if a person had given it: the
 * control is pristine no more, and touched. Only the form's first write and writes within `writeQuietly` report nothing.
 */
@Directive()
export abstract class ValueAccessor<Value> implements ControlValueAccessor {
  protected readonly ngControl = inject(NgControl, { self: true, optional: true });
  /** The last value written, by whomever. */
  protected readonly value = signal<Value | null>(null);
  private reportChange = nobody;
  private reportTouch = nobody;

  constructor() {
    if (this.ngControl) this.ngControl.valueAccessor = this;
  }

  abstract writeValue(value: Value | null): void;

  registerOnChange(callback: Callback): void {
    this.reportChange = callback;
  }

  registerOnTouched(callback: Callback): void {
    this.reportTouch = callback;
  }

  protected takeValue(value: Value | null): void {
    this.value.set(value);
    // A form that lets go of a field leaves one and the same function for both, and that one throws.
    if (isQuiet || this.reportChange === this.reportTouch) return;
    this.reportChange(value);
    this.reportTouch();
  }

  protected takeNewValue(value: Value | null): void {
    if (value !== this.value()) this.takeValue(value);
  }

  protected touch(): void {
    this.reportTouch();
  }
}

export interface ValueEvent<Value> {
  detail: { value: Value | null };
}

/** A field that also tells its screen of each value written into it, a repeated one included. */
@Directive()
export abstract class AnnouncingValueAccessor<Value> extends ValueAccessor<Value> {
  readonly ionChange = output<ValueEvent<Value>>();
  readonly ionInput = output<ValueEvent<Value>>();

  protected announce(value: Value | null): void {
    if (isQuiet) return;
    this.ionChange.emit({ detail: { value } });
    this.ionInput.emit({ detail: { value } });
  }
}
