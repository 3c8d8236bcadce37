import { Directive, inject } from '@angular/core';
import { NgControl } from '@angular/forms';

/**
 * For names, which are kept with a straight apostrophe and without blanks around them: the keyboards of many phones type a
 * curly one, and a blank after each word. The field shows the blank until the person goes on typing.
 */
@Directive({ selector: '[appPersonName]', host: { '(ionInput)': 'tidy($event)' } })
export class PersonNameDirective {
  private readonly ngControl = inject(NgControl, { self: true });

  protected tidy({ target }: Event): void {
    const typed = String((target as HTMLIonInputElement).value ?? '');
    const straight = typed.replace(/[‘’]/g, "'");
    if (straight !== typed) this.ngControl.control?.setValue(straight);
    const name = straight.trim();
    if (name !== straight) this.ngControl.control?.setValue(name, { emitModelToViewChange: false });
  }
}
