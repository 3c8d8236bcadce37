import { type AbstractControl, type ValidationErrors, Validators } from '@angular/forms';

const accepted = [
  /^(\+61|0) ?4\d{2} ?\d{3} ?\d{3}$/,
  /^(\+61|0) ?[2378] ?\d{4} ?\d{4}$/,
  /^(\+61)?1[38]00\d{6,7}$/,
  /^(\+61)?13\d{4}$/,
];

/** Australian numbers: mobile, landline, 1300, 1800 and 13. An empty value is the required validator's business. */
export function phoneNumberValidator({ value }: AbstractControl): ValidationErrors | null {
  return !value || accepted.some(form => form.test(value)) ? null : { invalidPhoneNumber: true };
}

/** Numbers of accounts and contacts, which are kept as ten digits and nothing else. */
export const tenDigits = Validators.pattern(/^0[23478]\d{8}$/);
