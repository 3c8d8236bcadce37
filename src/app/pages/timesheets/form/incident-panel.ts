import type { SupportHours } from '../support-hours';

export type IncidentPanel = 'optional' | 'report' | 'reported' | 'not reported';

interface Situation {
  /** Each worker has to say whether there was an incident. */
  isMandatory: boolean;
  isRead: boolean;
  isWorker: boolean;
}

/** What the hours say about an incident. A report without its date or time is none yet. */
export function incidentPanelOf(hours: SupportHours, { isMandatory, isRead, isWorker }: Situation) {
  const { id, hasIncident, incidentReport, isPending, showIncidentToClient, state } = hours;
  if (!isWorker && !showIncidentToClient) return undefined;
  if (!isMandatory) return isRead && !hasIncident ? undefined : ('optional' satisfies IncidentPanel);
  const told = [incidentReport?.incidentDate, incidentReport?.incidentTime].filter(Boolean).length;
  if (told === 2) return 'reported' satisfies IncidentPanel;
  if (told === 1) return undefined;
  if (!id) return 'report' satisfies IncidentPanel;
  return isPending || state === 'invoice_pending' ? ('not reported' satisfies IncidentPanel) : undefined;
}
