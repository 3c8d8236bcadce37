/*
 * Creates, edits and closes a client's posted jobs and records workers' applications to them.
 * Attributes that were sent pass through changesOf, which turns them into job fields, and then
 * check, which refuses incomplete texts, before they are written onto the job record. updateStatus
 * sets an outcome and may message the workers who replied, while reply stores a request and writes
 * to the conversation. Refusals come before the first write in each of these, so a refused call
 * leaves the records as they were.
 */
import { Users } from '../accounts/users.ts';
import { activeStatuses, Agreements } from '../agreements/records.ts';
import { Conversations } from '../chat/conversations.ts';
import { type Caller, NotFound, Refusal, signedIn } from '../domain.ts';
import { hoursBand, partsOfDays, stateOf } from './job-fields.ts';
import type { JobAnswers } from './questions.ts';
import { type Job, Jobs } from './records.ts';

const dayMs = 24 * 60 * 60 * 1000;
const shortestMessage = 25;

interface JobAttributes extends JobAnswers {
  title?: string;
  jobDescription?: string;
  consumerDescription?: string;
  carerDescription?: string;
  frequency?: Job['frequency'];
  scheduling?: Job['scheduling'];
  participantId?: string;
  kind?: Job['kind'];
  hours?: Job['hours'];
  daysAndTimes?: Record<string, Record<string, boolean>>;
  searchFilter?: { basicSearch?: string[]; advanced?: { gender?: string }; suburb?: { idx?: string } };
  supportSessionsPerWeek?: number | null;
  estimatedHoursPerWeek?: number;
  startDate?: string | null;
  timingDescription?: string | null;
  jobSessions?: { weekDay: string; startTime: string | null; endTime: string | null }[] | null;
  source?: string | null;
  origin?: string | null;
  scheduledEventDerivedUniqueId?: string | null;
}

/** The client's own job, or a refusal. */
export function ownJob(caller: Caller, id: string): Job {
  const job = caller.world.get(Jobs).byId(id);
  if (!job || job.client !== signedIn(caller)) throw new NotFound('job');
  return job;
}

/** Hours and times that are only roughly known. While they say the same as the exact ones, these stay. */
function roughTimes(job: Omit<Job, 'id' | 'uuid'>, { hours, daysAndTimes, scheduling }: JobAttributes): Partial<Job> {
  // Builds the same "day part" words that partsOfDays gives: a key 'mondayTimes' holding the key
  // 'morning' becomes "monday morning".
  const parts = Object.entries(daysAndTimes ?? {}).flatMap(([day, parts]) =>
    Object.keys(parts).map(part => `${day.replace('Times', '')} ${part}`),
  );
  // Both lists are sorted, so the order in which days were sent is no change. A Monday session at
  // 09:00 equals a sent "monday morning", and the exact session survives.
  const isSame = parts.toSorted().join() === partsOfDays(job).toSorted().join();
  return {
    ...(hours && hours !== hoursBand(job) && { hours, estimatedHoursPerWeek: null, supportSessionsPerWeek: null }),
    ...(daysAndTimes && !isSame && { partsOfDays: parts, sessions: [] }),
    ...(scheduling === 'flexible' && { partsOfDays: undefined, sessions: [] }),
  };
}

/** What the attributes that were sent change of a job. */
function changesOf(job: Omit<Job, 'id' | 'uuid'>, attributes: JobAttributes): Partial<Job> {
  // Attributes that need translating are taken out by name. What remains in texts is copied under
  // its own name, so a new attribute that is not a job field has to be taken out here too.
  const { participantId, searchFilter: filter, startDate, jobSessions, source, origin, ...fields } = attributes;
  // roughTimes has dealt with hours and daysAndTimes already. Copied from here, hours would be
  // stored even when its band says the same as the exact number.
  const { scheduledEventDerivedUniqueId, hours: _, daysAndTimes: __, ...texts } = fields;
  const gender = filter?.advanced?.gender;
  const { client } = job;
  // Later spreads win. roughTimes stands first so that exact hours or jobSessions from the same
  // call replace the nulls and the empty sessions it sets. An undefined startDate keeps the old
  // start, while null clears it. Sessions are numbered afresh by position: '1', '2' and so on.
  return {
    ...roughTimes(job, attributes),
    ...texts,
    ...(scheduledEventDerivedUniqueId && { replacementFor: scheduledEventDerivedUniqueId }),
    ...(participantId && { participant: client.participants.find(({ id }) => id === participantId) }),
    ...(filter?.basicSearch && { services: filter.basicSearch }),
    ...(filter?.advanced && { gender: gender === 'nopref' ? undefined : gender }),
    ...(filter?.suburb?.idx && { postCodeGeoId: filter.suburb.idx }),
    ...(startDate !== undefined && { startTime: startDate ? new Date(startDate) : null }),
    ...(jobSessions && { sessions: jobSessions.map((session, index) => ({ ...session, id: String(index + 1) })) }),
  };
}

type Texts = Pick<Job, 'kind' | 'title' | 'jobDescription' | 'consumerDescription' | 'carerDescription'>;

/**
 * Gives undefined for a missing text as well, so optional descriptions pass. Lengths of 10 and of
 * 1500 are both accepted.
 */
function lengthRefusal(text?: string | null): string | undefined {
  if (!text) return undefined;
  if (text.length < 10) return 'is too short (minimum is 10 characters)';
  return text.length > 1500 ? 'is too long (maximum is 1500 characters)' : undefined;
}

/**
 * Gathers the refusals of all fields before throwing, so that a form can show them together. A
 * title is needed unless the job is private, and a job description is needed for each kind, but
 * lengths count only for public jobs. A public job described as "Help me" (7 characters) is
 * refused under job_description.
 */
function check({ kind, title, jobDescription, consumerDescription, carerDescription }: Texts): void {
  const isPublic = kind === 'public';
  const refusals = {
    title: kind !== 'private' && !title?.trim() && "can't be blank",
    job_description: !jobDescription?.trim() ? "can't be blank" : isPublic && lengthRefusal(jobDescription),
    consumer_description: isPublic && lengthRefusal(consumerDescription),
    carer_description: isPublic && lengthRefusal(carerDescription),
  };
  const refused = Object.entries(refusals).filter(([, refusal]) => refusal);
  if (!refused.length) return;
  const validation = Object.fromEntries(refused.map(([field, refusal]) => [field, [String(refusal)]]));
  throw new Refusal('Some details are missing', { code: 'VALIDATION_ERROR', validation });
}

/**
 * The action 'update' changes an existing job, 'new' returns an unsaved draft, and other actions
 * add a job. The account checks come first and hold for all of them.
 */
export function createOrUpdateJob(
  caller: Caller,
  { action, postedJobId, attributes }: { action: string; postedJobId?: string; attributes: JobAttributes },
): Job {
  const client = signedIn(caller);
  if (!client.client) throw new Refusal('Only clients post jobs', { code: 'AUTHENTICATION_ERROR' });
  if (client.hasActiveSoftBan) throw new Refusal('Your account is restricted', { code: 'ACTOR_SUSPENDED' });
  if (action === 'update') return updateJob(ownJob(caller, postedJobId ?? ''), attributes);

  const now = caller.world.now();
  const job: Omit<Job, 'id' | 'uuid'> = {
    client,
    participant: client.participants[0],
    kind: 'public',
    title: '',
    jobDescription: '',
    consumerDescription: '',
    carerDescription: '',
    services: [],
    frequency: 'ongoing',
    scheduling: 'flexible',
    estimatedHoursPerWeek: 1,
    supportSessionsPerWeek: null,
    timingDescription: null,
    sessions: [],
    postCodeGeoId: client.postCodeGeoId,
    approved: true,
    startTime: null,
    endTime: null,
    createdAt: now,
    closes: new Date(now.getTime() + 30 * dayMs),
    isArchived: false,
  };
  // The defaults must be in place by now, because changesOf compares rough times with those of the
  // job and looks up the participant through its client.
  Object.assign(job, changesOf(job, attributes));
  // A draft skips check, since its texts may still be blank, and is not added to Jobs.
  if (action === 'new') return { ...job, id: 'new', uuid: 'new' };
  check(job);
  return caller.world.get(Jobs).add(job);
}

/**
 * Checks a merged copy first and then changes the given record in place, returning the same
 * object. Ownership is not looked at here, so callers get the job through ownJob.
 */
export function updateJob(job: Job, attributes: JobAttributes = {}): Job {
  const changes = changesOf(job, attributes);
  check({ ...job, ...changes });
  return Object.assign(job, changes);
}

interface StatusChange {
  postedJobId: string;
  action: string;
  reason?: string;
  message?: string;
  /** With whom the client has agreed; the message is for the others. */
  agreementId?: string;
}

export function updateStatus(
  caller: Caller,
  { postedJobId, action, reason, message, agreementId }: StatusChange,
): void {
  const job = ownJob(caller, postedJobId);
  // Archiving comes before the state check and therefore works on closed jobs too. It keeps the
  // outcome and sends no message.
  if (action === 'archive') {
    job.isArchived = true;
    return;
  }
  // An agreement about a job fills it, also when it was closed before.
  const isAgreed = caller.world
    .get(Agreements)
    .all.some(({ jobId, status }) => jobId === job.id && activeStatuses.includes(status));
  if (stateOf(job, caller) !== 'open' && !(action === 'fulfil' && isAgreed)) {
    throw new Refusal('This job is no longer open');
  }
  // The reason is overwritten even when none was sent, so an earlier one does not outlive a new
  // outcome.
  Object.assign(job, { outcome: action === 'fulfil' ? 'fulfilled' : 'cancelled', reason });
  if (!message) return;
  const conversations = caller.world.get(Conversations);
  // Stays undefined when no agreement matches, and then no worker is left out of the message
  // below.
  const chosen = caller.world.get(Agreements).all.find(({ id }) => id === agreementId)?.worker;
  for (const { worker } of caller.world.get(Jobs).repliesTo(job)) {
    if (worker === chosen) continue;
    const conversation = conversations.between(worker, job.client);
    // Workers without a conversation with the client are passed over; none is opened for this.
    if (conversation) conversations.write(conversation, job.client, { message });
  }
}

/** A worker applies: the client gets a message, and both have a conversation from then on. */
export function reply(caller: Caller, jobId: string, message: string) {
  const worker = signedIn(caller);
  const jobs = caller.world.get(Jobs);
  const job = jobs.byId(jobId);
  if (!job || !worker.worker) throw new NotFound('job');
  if (worker.hasActiveSoftBan) throw new Refusal('Your account is restricted', { code: 'ACTOR_SUSPENDED' });
  if (job.client.hasActiveSoftBan || !caller.world.get(Users).byId(job.client.id)) {
    throw new Refusal('This job is not available', { code: 'TARGET_SUSPENDED' });
  }
  if (stateOf(job, caller) !== 'open') throw new Refusal('This job is no longer open', { code: 'TARGET_SUSPENDED' });
  // A request made by the client is an invitation and does not stop the worker from applying.
  if (jobs.between(job, worker)?.by === 'worker') throw new Refusal('You have applied for this job already');
  if (message.trim().length < shortestMessage) throw new Refusal(`Write at least ${shortestMessage} characters`);
  jobs.request({ job, worker, by: 'worker', message });
  const conversations = caller.world.get(Conversations);
  // One conversation serves a worker and a client across jobs, so an existing one is reused.
  const conversation = conversations.between(worker, job.client) ?? conversations.open(worker, job.client);
  conversations.write(conversation, worker, { message });
  return { id: job.id, title: job.title, message };
}
