import { Pipe, type PipeTransform } from '@angular/core';
import { type Dollars, toDollars } from '@core/util/money';

@Pipe({ name: 'dollars' })
export class DollarsPipe implements PipeTransform {
  transform(amount?: Dollars | null): string {
    return typeof amount === 'number' ? toDollars(amount) : '';
  }
}
