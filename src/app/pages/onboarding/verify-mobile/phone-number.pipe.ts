import { Pipe, type PipeTransform } from '@angular/core';

/** Each kind of Australian number, by the groups in which it is read. */
const kinds = [
  /^(\+61)(4\d\d)(\d{3})(\d{3})$/,
  /^(\+61)([2378])(\d{4})(\d{4})$/,
  /^(\+61)(1[38]00)(\d{3})(\d{3,4})$/,
  /^(\+61)(13)(\d\d)(\d\d)$/,
  /^(0[23478])(\d{4})(\d{4})$/,
  /^(1[38]00)(\d{3})(\d{3,4})$/,
  /^(13)(\d\d)(\d\d)$/,
];

/** Spaces a number like the set-up pages of the web app, which group a mobile number like a landline. */
@Pipe({ name: 'phoneNumber' })
export class PhoneNumberPipe implements PipeTransform {
  transform(value: string | null | undefined): string | undefined {
    if (!value) return undefined;
    const number = value.replace(/\s/g, '');
    const groups = kinds.map(kind => kind.exec(number)).find(found => found);
    return groups ? groups.slice(1).join(' ') : number;
  }
}
