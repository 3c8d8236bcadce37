import type { DecidedHoursFragment, TimesheetAttributes } from '@domains/timesheets/timesheets.generated';
import type { SupportHours } from '../support-hours';

type DecidedHours = Pick<SupportHours, keyof DecidedHoursFragment>;

/** What it belongs to doesn't change, and an incident report needs nobody's approval. */
type Unanswered = 'id' | 'agreementId' | 'scheduledEventUniqueId' | 'showIncidentToClient' | `incident${string}`;

/** Where a client reads each thing that the worker has typed in. */
const readAs: Record<Exclude<keyof TimesheetAttributes, Unanswered>, (hours: DecidedHours) => unknown> = {
  startTime: hours => hours.deliveredStartTime,
  endTime: hours => hours.deliveredEndTime,
  agreementRateId: hours => hours.rate,
  kmTravelled: hours => hours.kmTravelled,
  shiftNotes: hours => hours.shiftNote?.description,
};

/** What a client says yes or no to. */
export const decidedOn = (hours: DecidedHours | null) =>
  hours && [hours.total, ...Object.values(readAs).map(read => read(hours))];
