import type { WorkingTimesheet } from '@domains/timesheets/timesheet';
import type { Photo } from '@domains/timesheets/photo';
import type { IncidentReport } from '@domains/timesheets/incident';

/** What the form works on: saved hours or new ones, with the photos that the screen around it has read for them. */
export type SupportHours = Omit<WorkingTimesheet, 'incidentReport'> & {
  attachments?: Photo[] | null;
  incidentReport?: IncidentReport | null;
};
