export interface JobSession {
  id?: string | null;
  /** In full, such as "Monday". */
  weekDay?: string | null;
  period?: { startTime?: string | null; endTime?: string | null } | null;
}

/** A job's sessions by the full name of their day; a day without any has no key. */
export type JobSessionTimeSlots = Record<string, JobSession[]>;

export function groupSessions(sessions?: readonly JobSession[] | null): JobSessionTimeSlots {
  const slots: JobSessionTimeSlots = {};
  for (const session of sessions ?? []) (slots[session.weekDay ?? ''] ??= []).push(session);
  return slots;
}
