import { DestroyRef, Directive, inject } from '@angular/core';
import { NgControl } from '@angular/forms';

/** The time a key press takes to reach the control's value. */
const keyPressMs = 10;

/** A required field that holds only blanks is as good as empty, whether they were typed or pasted. */
@Directive({
  selector: '[formControl], [formControlName]',
  host: { '(input)': 'checkSoon()', '(keydown)': 'checkSoon()' },
})
export class WhitespaceRequiredDirective {
  private readonly ngControl = inject(NgControl, { self: true, optional: true });
  private isDestroyed = false;

  constructor() {
    inject(DestroyRef).onDestroy(() => (this.isDestroyed = true));
  }

  protected checkSoon(): void {
    if (this.ngControl?.control?.isRequiredField()) setTimeout(() => this.check(), keyPressMs);
  }

  private check(): void {
    const control = this.ngControl?.control;
    if (!this.isDestroyed && control && !String(control.value ?? '').trim()) control.setErrors({ required: true });
  }
}
