import { now, onDevice } from '@core/dates';

/** The device's key for the time at which a worker closed the reminder of due trainings. */
export const educateWorkerModalClosedAt = 'educateWorkerModalClosedAt';

/** More than a day after it was closed, and always until then. */
export function isReminderDue(closedAt: string | null): boolean {
  const closed = onDevice(closedAt ? new Date(closedAt) : null);
  return !closed.isValid || now().startOf('second').diff(closed, 'hours').hours > 24;
}
