import { DestroyRef, inject } from '@angular/core';
import { Delivery, isUnanswered } from '@core/api';
import type { CreateTimesheetInput } from '@core/api/schema.generated';
import { type LoggedHours, TimesheetsService } from '@domains/timesheets/timesheets.service';
import { UnsentHoursService } from '../form/unsent-hours.service';

type Attributes = CreateTimesheetInput['attributes'];

/**
 * Logs the hours of one form. Sent twice they would exist twice: after a lost answer what has arrived counts, and what the
 * worker has corrected since corrects it. What was sent is remembered until an answer has come, though the form is left or
 * the app ends.
 */
export function injectHoursDelivery() {
  const timesheets = inject(TimesheetsService);
  const unsentHours = inject(UnsentHoursService);
  let delivery: Delivery<LoggedHours> | undefined;
  /** All that may stand at the back end: the hours as they were sent first, and as they were corrected. */
  let sent: Attributes[] = [];
  let isSentHere = false;

  // Whoever shows the session or the list may lack hours that have arrived.
  inject(DestroyRef).onDestroy(() => {
    if (sent.length) timesheets.changes.tell();
  });

  /** Entries that were found again may have been sent before the app ended. */
  return async (attributes: Attributes, wereFoundAgain: boolean): Promise<LoggedHours> => {
    const place = `sent ${attributes.agreementId}`;
    const remember = (all: Attributes[]) => {
      sent = all;
      return all.length ? unsentHours.keep(place, all) : unsentHours.forget(place);
    };
    if (!delivery) {
      sent = (await unsentHours.find<Attributes[]>(place)) ?? [];
      delivery = new Delivery(wereFoundAgain || !!sent.length);
    }
    const logged = await delivery.run(
      async () => {
        await remember([attributes]);
        isSentHere = true;
        try {
          const created = await timesheets.create({ attributes });
          if (!created) throw new Error('No support hours came back');
          return created;
        } catch (failure) {
          if (!isUnanswered(failure)) await remember([]);
          throw failure;
        }
      },
      async () => {
        const known = sent.length ? sent : [attributes];
        const arrived = await timesheets.findLogged(...known);
        if (!arrived || !(isSentHere || known.some(one => isAtOneTime(one, attributes)))) return undefined;
        await remember([...sent, attributes]);
        await timesheets.update({ id: arrived.id, attributes: { ...attributes, id: arrived.id } });
        return arrived;
      },
    );
    await remember([]);
    return logged;
  };
}

/** Of one client, these are the same hours; others are logged for themselves. */
function isAtOneTime(one: Attributes, other: Attributes): boolean {
  const at = (time?: string | null) => Date.parse(time ?? '');
  return at(one.startTime) < at(other.endTime) && at(other.startTime) < at(one.endTime);
}
