import { inject } from '@angular/core';
import { Delivery } from '@core/api';
import type { CreateTimesheetInput } from '@core/api/schema.generated';
import { type LoggedHours, TimesheetsService } from '@domains/timesheets/timesheets.service';

/**
 * Logs the hours of one form. Sent twice they would exist twice: after a lost answer what has arrived counts, and what the
 * worker has corrected since corrects it.
 */
export function injectHoursDelivery() {
  const timesheets = inject(TimesheetsService);
  let delivery: Delivery<LoggedHours> | undefined;
  /** The entries that may have arrived. */
  let sent: CreateTimesheetInput['attributes'] | undefined;

  /** Entries that were found again may have been sent before the app ended. */
  return (attributes: CreateTimesheetInput['attributes'], wereFoundAgain: boolean) => {
    delivery ??= new Delivery(wereFoundAgain);
    return delivery.run(
      async () => {
        sent = attributes;
        const logged = await timesheets.create({ attributes });
        if (!logged) throw new Error('No support hours came back');
        return logged;
      },
      async () => {
        const logged = await timesheets.findLogged(sent ?? attributes);
        if (logged) await timesheets.update({ id: logged.id, attributes: { ...attributes, id: logged.id } });
        return logged;
      },
    );
  };
}
