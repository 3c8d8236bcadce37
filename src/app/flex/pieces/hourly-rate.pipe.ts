import { Pipe, type PipeTransform } from '@angular/core';

/** An offered rate as the back end writes it, with its currency. */
@Pipe({ name: 'hourlyRate' })
export class HourlyRatePipe implements PipeTransform {
  transform(amount?: string | null): string {
    return amount && /^\d/.test(amount) ? `$${amount}` : (amount ?? '');
  }
}
