import { asWritten, type DateFormat, dateText } from '@core/dates';

/** What a job's hours and start are worded from. */
export interface WordedJob {
  frequency?: string | null;
  scheduling?: string | null;
  hoursDescription?: string | null;
  estimatedHoursPerWeek?: number | null;
  supportSessionsPerWeek?: number | null;
  timestamps?: { startTime?: string | null } | null;
}

export const counted = (count: number, thing: string) => `${count} ${thing}${count > 1 ? 's' : ''}`;

export const isOngoing = ({ frequency }: WordedJob) => frequency === 'ongoing';

const asSoonAsPossible = 'Starting as soon as possible';

/** On its own page: a line for the hours, and one for the sessions of an ongoing job. */
export function hoursInWords(job: WordedJob): string[] {
  const { estimatedHoursPerWeek: hours, supportSessionsPerWeek: sessions, hoursDescription } = job;
  if (!hours) return hoursDescription ? [hoursDescription] : [];
  if (!isOngoing(job)) return [counted(hours, 'hour')];
  const total = hours > 1 ? `${hours} hours total per week` : `${hours} hour per week`;
  return [total, ...(sessions ? [`${counted(sessions, 'session')} per week`] : [])];
}

/** While it is written, every job counts its hours by the week. */
export function draftedHoursInWords(job: WordedJob): string[] {
  const { estimatedHoursPerWeek: hours, supportSessionsPerWeek: sessions } = job;
  return [
    ...(hours ? [`${counted(hours, 'hour')} per week`] : []),
    ...(sessions && isOngoing(job) ? [`${counted(sessions, 'session')} per week`] : []),
  ];
}

export function startInWords({ timestamps }: WordedJob, format: DateFormat = 'jobStart'): string {
  const start = timestamps?.startTime;
  return start ? `From ${dateText(asWritten(start), format)} onwards` : asSoonAsPossible;
}

/** On a worker's card: "6 hours total". */
export function hoursOnCard({ estimatedHoursPerWeek: hours, hoursDescription }: WordedJob): string {
  if (!hours) return hoursDescription?.replace('per week', 'total') ?? '';
  if (hours === 1) return '1 hour';
  return hours > 1 ? `${hours} hours total` : `${60 * hours} minutes`;
}

/** The figures that stand above a job's days and times. Screens differ in what they call a job that isn't ongoing. */
export function jobTotals(job: WordedJob, onceOff = 'One-off'): { name: string; value: string }[] {
  const { estimatedHoursPerWeek: hours, supportSessionsPerWeek: sessions } = job;
  const perWeek = isOngoing(job) ? '/week' : '';
  return [
    { name: 'Job type', value: isOngoing(job) ? 'Ongoing' : onceOff },
    ...(hours ? [{ name: 'Total hours', value: counted(hours, 'hour') + perWeek }] : []),
    ...(sessions && perWeek ? [{ name: 'Total sessions', value: counted(sessions, 'session') + perWeek }] : []),
  ];
}

/** In lists: "3 sessions, 6 hours total". Empty when the job says neither. */
export function getRequiredHoursString(
  frequency?: string | null,
  supportSessionsPerWeek?: number | null,
  estimatedHoursPerWeek?: number | null,
): string {
  const parts: string[] = [];
  if (supportSessionsPerWeek && frequency === 'ongoing') parts.push(counted(supportSessionsPerWeek, 'session'));
  if (estimatedHoursPerWeek) {
    const isPart = estimatedHoursPerWeek < 1;
    parts.push((isPart ? `${60 * estimatedHoursPerWeek} minutes` : counted(estimatedHoursPerWeek, 'hour')) + ' total');
  }
  return parts.join(', ');
}

/** In lists. The day is that at the job's place. */
export function getStartTimeString(startTime?: string | null, isLongMonth = true): string {
  if (!startTime) return asSoonAsPossible;
  const day = dateText(asWritten(startTime), isLongMonth ? 'jobStartOnTileLong' : 'jobStartOnTile');
  return day && `From ${day} onwards`;
}

/** Empty when nobody knows. */
export function getTravelTimeString(seconds?: number | null): string {
  if (seconds == null) return '';
  if (!seconds) return 'Same suburb';
  const minutes = Math.ceil(seconds / 60);
  if (minutes < 60) return `~ ${minutes} min drive`;
  const rest = minutes % 60;
  return `~ ${Math.floor(minutes / 60)} hr${rest ? ` ${rest} min` : ''} drive`;
}
