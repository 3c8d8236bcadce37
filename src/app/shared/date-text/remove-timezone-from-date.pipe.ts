import { Injectable, Pipe, type PipeTransform } from '@angular/core';

/** Cuts the offset off a date and time, so that both show as the back end wrote them, wherever the phone is. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'removeTimezoneFromDate' })
export class RemoveTimezoneFromDatePipe implements PipeTransform {
  transform<Text extends string | null | undefined>(text: Text): Text;
  transform(text: string | null | undefined): string | null | undefined {
    // A "-" before the time of day belongs to the date.
    return text?.replace(/\+.*/, '').replace(/(:[^-]*)-.*/, '$1') ?? text;
  }
}
