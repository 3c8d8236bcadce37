import { Pipe, type PipeTransform } from '@angular/core';
import { type Cents, dollarsIn, toDollars } from '@core/util/money';

/** Blank for an amount that hasn't arrived. */
@Pipe({ name: 'cents' })
export class CentsPipe implements PipeTransform {
  transform(cents?: Cents | null): string {
    return typeof cents === 'number' ? toDollars(dollarsIn(cents)) : '';
  }
}
