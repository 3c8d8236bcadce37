import { signal } from '@angular/core';
import { AbstractControl, FormControl, type ValidatorFn } from '@angular/forms';
import { isDeepEqual } from '@core/util/equality';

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

const isRequired = (validator: ValidatorFn) => !!validator(new FormControl(null))?.['required'];
const isBlank = (value: unknown) => typeof value === 'string' && value !== '' && !value.trim();

AbstractControl.prototype.isRequiredField = function () {
  follow(this);
  return !!this.validator && isRequired(this.validator);
};

AbstractControl.prototype.showError = function () {
  follow(this);
  return this.invalid && (this.dirty || this.touched);
};

/**
 * A required text of nothing but blanks is as good as empty. Each control sees to that itself, so that no screen can forget
 * it, whether the rule comes from code or from a template.
 */
const own = Object.getOwnPropertyDescriptor(AbstractControl.prototype, 'validator')!;
Object.defineProperty(AbstractControl.prototype, 'validator', {
  ...own,
  get(this: AbstractControl): ValidatorFn | null {
    const validator: ValidatorFn | null = own.get!.call(this);
    return (
      validator &&
      (control => (isBlank(control.value) && isRequired(validator) ? { required: true } : validator(control)))
    );
  },
});

/** What stood in a control before the person first changed it. */
const openings = new WeakMap<AbstractControl, unknown>();
const { markAsDirty } = AbstractControl.prototype;

AbstractControl.prototype.markAsDirty = function (options) {
  if (this.pristine) openings.set(this, this.getRawValue());
  markAsDirty.call(this, options);
};

/** What was typed and deleted again is no change: nobody is asked whether to discard it. */
Object.defineProperty(AbstractControl.prototype, 'dirty', {
  get(this: AbstractControl): boolean {
    return !this.pristine && !isDeepEqual(openings.get(this), this.getRawValue());
  },
});
