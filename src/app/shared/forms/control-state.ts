import { signal } from '@angular/core';
import { AbstractControl, FormControl } from '@angular/forms';

declare module '@angular/forms' {
  // eslint-disable-next-line @typescript-eslint/no-unused-vars, @typescript-eslint/no-explicit-any -- an interface merges with a class only when its parameters are the same
  interface AbstractControl<TValue = any, TRawValue extends TValue = TValue, TValueWithOptionalControlStates = any> {
    /** Whether an empty value would be missing. */
    isRequiredField(): boolean;
    /** Whether its errors are to be shown: it is invalid, and the person has been there. */
    showError(): boolean;
  }
}

const versions = new WeakMap<AbstractControl, () => number>();

/** Makes a template that asks for a control's state follow whatever happens to that control. */
function follow(control: AbstractControl): void {
  let version = versions.get(control);
  if (!version) {
    const count = signal(0);
    control.events.subscribe(() => count.update(value => value + 1));
    versions.set(control, (version = count));
  }
  version();
}

AbstractControl.prototype.isRequiredField = function () {
  follow(this);
  return !!this.validator?.(new FormControl(null))?.['required'];
};

AbstractControl.prototype.showError = function () {
  follow(this);
  return this.invalid && (this.dirty || this.touched);
};
