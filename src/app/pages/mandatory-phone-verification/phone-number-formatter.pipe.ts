import { Pipe, type PipeTransform } from '@angular/core';
import { formatPhoneNumber, type PhoneNumberPattern } from '@shared/phone-numbers/format-phone-number';

/** For texts: the number stays on one line. */
@Pipe({ name: 'phoneNumberFormatter' })
export class PhoneNumberFormatterPipe implements PipeTransform {
  transform<Value extends string | null | undefined>(value: Value, pattern?: PhoneNumberPattern): Value | string {
    return value ? formatPhoneNumber(value, pattern).replaceAll(' ', '\u00a0') : value;
  }
}
