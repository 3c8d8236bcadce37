/*
 * Checks a client's request for a Last Minute job and stores it as a job of kind 'flex'. The
 * caller's role and restrictions come first, then title, description and start time are checked
 * together, so one refusal can name several fields. Times are read as Sydney wall-clock time and
 * stored as plain dates.
 */
import { DateTime } from 'luxon';
import { type Caller, Refusal, signedIn } from '../domain.ts';
import { type Job, Jobs } from '../jobs/records.ts';

interface Attributes {
  title: string;
  jobDescription: string;
  consumerDescription?: string;
  startTime: string;
  endTime: string;
  searchFilter: { basicSearch: string[]; suburb: { idx: string }; advanced: { gender?: string } };
  scheduledEventDerivedUniqueId?: string;
}

/** Hours ahead. */
const [soonest, latest] = [4, 48];
/**
 * With a start at 18:00 the job closes to answers at 16:00. As the start is at least 4 hours
 * ahead, a new job stays open for at least 2 hours.
 */
const closesBeforeStart = { hours: 2 };

export function postJob(caller: Caller, { searchFilter, ...attributes }: Attributes): Job {
  const client = signedIn(caller);
  if (!client.client) throw new Refusal('Only clients post jobs', { code: 'AUTHENTICATION_ERROR' });
  if (client.hasActiveSoftBan) throw new Refusal('Your account is restricted', { code: 'ACTOR_SUSPENDED' });
  // Expects text such as '05-03-2030 14:30'. The fixed zone makes the result independent of the
  // server's own.
  const read = (text: string) => DateTime.fromFormat(text, 'dd-MM-yyyy HH:mm', { zone: 'Australia/Sydney' });
  const [start, end] = [read(attributes.startTime), read(attributes.endTime)];
  const hoursAhead = start.diff(DateTime.fromJSDate(caller.world.now()), 'hours').hours;
  // Each entry is false when the field is fine and a message when it isn't. The time check is a
  // negated range on purpose: an unreadable start gives NaN, which fails both comparisons and is
  // therefore refused. A 4-letter title with a start 3 hours ahead gives two messages.
  const refusals = {
    title: attributes.title.trim().length < 6 && 'is too short (minimum is 6 characters)',
    job_description: attributes.jobDescription.trim().length < 10 && 'is too short (minimum is 10 characters)',
    'Start time': !(hoursAhead >= soonest && hoursAhead <= latest) && 'must be 4 to 48 hours from now',
  };
  const refused = Object.entries(refusals).filter(([, words]) => words);
  if (refused.length) {
    const validation = Object.fromEntries(refused.map(([name, words]) => [name, [String(words)]]));
    throw new Refusal('Some details are missing', { code: 'VALIDATION_ERROR', validation });
  }
  // Approved from the start, so the job doesn't wait for a moderator.
  return caller.world.get(Jobs).add({
    client,
    participant: client.participants[0],
    kind: 'flex',
    title: attributes.title,
    jobDescription: attributes.jobDescription,
    consumerDescription: attributes.consumerDescription ?? '',
    carerDescription: '',
    services: searchFilter.basicSearch,
    frequency: 'once_off',
    scheduling: 'specific',
    estimatedHoursPerWeek: end.diff(start, 'hours').hours,
    supportSessionsPerWeek: null,
    timingDescription: null,
    sessions: [],
    gender: searchFilter.advanced.gender,
    postCodeGeoId: searchFilter.suburb.idx,
    approved: true,
    startTime: start.toJSDate(),
    endTime: end.toJSDate(),
    closes: start.minus(closesBeforeStart).toJSDate(),
    replacementFor: attributes.scheduledEventDerivedUniqueId,
  });
}
