import type { AbstractControl, ValidationErrors } from '@angular/forms';

const atom = "[a-z0-9!#$%&'*+/=?^_`{|}~-]+";
const label = '[a-z0-9](?:[a-z0-9-]*[a-z0-9])?';
const address = new RegExp(`^${atom}(?:\\.${atom})*@${label}(?:\\.${label})+$`, 'i');

/** An address needs a domain with a dot. An empty value is the required validator's business. */
export function emailValidator({ value }: AbstractControl): ValidationErrors | null {
  return !value || address.test(value) ? null : { invalidEmail: true };
}
