import { Pipe, type PipeTransform } from '@angular/core';
import { type DateTime, dateText, onDevice } from '@core/dates';

/**
 * When somebody wrote last. A pipe, since a full inbox would write all its dates anew whenever a message comes: `today`
 * changes at midnight alone.
 */
@Pipe({ name: 'inboxDate' })
export class InboxDatePipe implements PipeTransform {
  transform(millis: number, today: DateTime): string {
    const date = onDevice(new Date(millis));
    if (date.hasSame(today, 'day')) return dateText(date, 'timeFieldLower');
    return dateText(date, date.hasSame(today, 'year') ? 'inboxThisYear' : 'inbox');
  }
}
