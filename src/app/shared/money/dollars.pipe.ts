import { Pipe, type PipeTransform } from '@angular/core';
import { toDollars } from '@core/util/money';

@Pipe({ name: 'dollars' })
export class DollarsPipe implements PipeTransform {
  transform(amount?: number | null): string {
    return typeof amount === 'number' ? toDollars(amount) : '';
  }
}
