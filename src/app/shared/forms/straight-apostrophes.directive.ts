import { Directive, inject } from '@angular/core';
import { NgControl } from '@angular/forms';

/** For names, which are kept with a straight apostrophe: the keyboards of many phones type a curly one. */
@Directive({ selector: '[appStraightApostrophes]', host: { '(ionInput)': 'straighten($event)' } })
export class StraightApostrophesDirective {
  private readonly ngControl = inject(NgControl, { self: true });

  protected straighten({ target }: Event): void {
    const typed = String((target as HTMLIonInputElement).value ?? '');
    const straight = typed.replace(/[‘’]/g, "'");
    if (straight !== typed) this.ngControl.control?.setValue(straight);
  }
}
