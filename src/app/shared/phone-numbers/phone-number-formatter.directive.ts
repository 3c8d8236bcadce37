import { Directive, input } from '@angular/core';
import { formatPhoneNumber, type PhoneNumberPattern } from './format-phone-number';

/** Groups the digits of a phone number while a person types it into this field. */
@Directive({ selector: '[appPhoneNumberFormatter]', host: { '(input)': 'onInputChange($event)' } })
export class PhoneNumberFormatterDirective {
  readonly phoneNumberPattern = input<PhoneNumberPattern | ''>();

  protected onInputChange({ target }: Event): void {
    const field = target as HTMLInputElement;
    const typed = field.value;
    const caret = field.selectionStart ?? typed.length;
    field.value = formatPhoneNumber(typed, this.phoneNumberPattern());
    if (caret < typed.length) {
      // Who corrects a digit in the middle goes on there.
      const place = placeAfterDigits(field.value, typed.slice(0, caret).replace(/\D/g, '').length);
      field.setSelectionRange(place, place);
    }
    // For the field's own component. It doesn't bubble, or it would come back here.
    field.dispatchEvent(new Event('input'));
  }
}

function placeAfterDigits(text: string, count: number): number {
  let place = 0;
  for (let digits = 0; digits < count && place < text.length; place++) if (/\d/.test(text.charAt(place))) digits++;
  return place;
}
