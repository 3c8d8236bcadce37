import type { OrganisationTerms } from '@domains/agreements/agreements.service';

export interface IncidentReport {
  /** Such as "05/01/2027". */
  incidentDate?: string | null;
  /** Such as "09:05 am". */
  incidentTime?: string | null;
  incidentLocation?: string | null;
  incidentWho?: string | null;
  incidentWhat?: string | null;
  incidentDetail?: string | null;
  incidentActionsTake?: string | null;
  incidentInjuriesDamage?: string | null;
  incidentStepsPrevent?: string | null;
  incidentWitness?: string | null;
  incidentAlreadyNotified?: string | null;
  incidentReportToOrg?: string | null;
}

/** What the dialogs read of the support hours. */
export interface ReportedHours {
  incidentReport?: IncidentReport | null;
  showIncidentToClient?: boolean | null;
  consumer?: { id?: string | null } | null;
}

/** What a worker has reported, not yet saved. */
export interface IncidentResult {
  showIncidentToClient: boolean | null;
  incidentReport: IncidentReport;
}

/** The organisation with the ways to reach it. */
export function reportedTo({ organisationName, email, phoneNumber }: OrganisationTerms): string {
  const contact = [email, phoneNumber].filter(Boolean).join(' or ');
  return `Yes - I have reported this to ${organisationName}${contact && ` at ${contact}`}`;
}
