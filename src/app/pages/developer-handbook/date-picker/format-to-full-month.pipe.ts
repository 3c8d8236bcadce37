import { Pipe, type PipeTransform } from '@angular/core';
import { fullMonth } from '@core/dates';

/** For screen readers, which spell short names out: "Sept" is September. */
@Pipe({ name: 'formatToFullMonth' })
export class FormatToFullMonthPipe implements PipeTransform {
  transform(month: string): string {
    return month && fullMonth(month);
  }
}
