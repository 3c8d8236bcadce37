import type { ParamMap } from '@angular/router';
import type { PostedJobAttributes, SupportActivityCreateDeleteUpdateInput } from '@core/api/schema.generated';
import { toTwentyFourHours } from '@core/dates/picker-times';
import { getWeekdayOptions } from '@core/options/option-lists';
import type { Whole } from '@core/util/whole';

export type JobType = 'public' | 'private';

export interface TimeSlot {
  /** The time picker's texts. */
  startTime: string | null;
  endTime: string | null;
}

/** By the day's name in lower case. */
export type JobSessions = Record<string, { weekDaySelected: boolean | null; timeSlots: TimeSlot[] }>;

export interface JobParticipant {
  id?: string | null;
  firstName?: string | null;
  gender?: string | null;
  age?: number | null;
}

export interface Tracking {
  source?: string | null;
  origin?: string | null;
  /** The planned session for which the job seeks a replacement. */
  scheduledEventDerivedUniqueId?: string | null;
}

/** What an address tells of it. */
export const trackingIn = (query: ParamMap): Tracking => ({
  source: query.get('source'),
  origin: query.get('origin'),
  scheduledEventDerivedUniqueId: query.get('scheduledEventDerivedUniqueId'),
});

/** The job that a client is writing. Each step of the wizard reads and writes its own fields. */
export interface PostJobObject extends Tracking {
  supportActivities?: Record<string, boolean>;
  dailyLivingSocialCommunityServices?: string[];
  personalCareServices?: string[];
  /** One job for each kind of support. */
  has_split?: boolean;
  supportKind?: string[] | null;
  supportLocation?: string | null;
  transportKind?: string[] | null;
  transportLocation?: string[] | null;
  vehicleRequirement?: string | null;
  vehicleRequirementDetails?: string | null;
  houseworkKind?: string[] | null;
  houseworkEquipment?: string | null;
  location?: { address?: string | null; postCodeGeoId?: string | null; id?: string | null } | null;
  frequency?: string | null;
  supportSessionsPerWeek?: number | null;
  estimatedHoursPerWeek?: number | null;
  supportStart?: 'asap' | 'specificDate' | null;
  supportStartDate?: string | null;
  scheduling?: string | null;
  jobSessions?: JobSessions | null;
  timingDescription?: string | null;
  title?: string | null;
  jobDescription?: string | null;
  consumerDescription?: string | null;
  participant?: JobParticipant | null;
  carerDescription?: string | null;
  preferredWorker?: { gender?: string | null } | null;
  /** The back end's summary of the services. */
  supportDetails?: { name: string | null; details: string[] | null }[] | null;
  /** Of a posted job that is being changed. */
  id?: string;
}

/** A job keeps the source and origin that it has; the session that it replaces is the one of the address. */
export function tracked<Job extends Tracking>(job: Job, address: Tracking): Job {
  const { source, origin, scheduledEventDerivedUniqueId: eventId } = address;
  return {
    ...job,
    source: job.source || source,
    origin: job.origin || origin,
    scheduledEventDerivedUniqueId: eventId ?? job.scheduledEventDerivedUniqueId ?? null,
  };
}

export const weekDaysOptions = getWeekdayOptions().map(({ name: day }) => ({
  shortDay: day.slice(0, 3),
  day,
  name: day.toLowerCase(),
}));

/**
 * What the client asks for. Services stay ticked while their kind of support isn't, for who ticks it again, and are no
 * part of the job meanwhile.
 */
export function askedServices(job: PostJobObject): string[] {
  const { supportActivities = {}, dailyLivingSocialCommunityServices, personalCareServices } = job;
  return [
    ...((supportActivities['basic_social'] !== false && dailyLivingSocialCommunityServices) || []),
    ...((supportActivities['basic_personal'] !== false && personalCareServices) || []),
  ];
}

/** The times of jobs that are written without exact ones. */
type OtherTimes = 'hours' | 'daysAndTimes';

/** The job as it is posted, and as a draft keeps it: in this order, without the fields that nobody has seen yet. */
export function setRequestObj(job: PostJobObject, jobType: JobType): Whole<Omit<PostedJobAttributes, OtherTimes>> {
  const { supportActivities = {}, location, jobSessions } = job;
  const gender = job.preferredWorker?.gender?.toLowerCase();
  return {
    title: job.title,
    jobDescription: job.jobDescription,
    consumerDescription: job.consumerDescription,
    carerDescription: job.carerDescription,
    frequency: job.frequency,
    scheduling: job.scheduling,
    participantId: job.participant?.id,
    kind: jobType,
    searchFilter: {
      basicSearch: [...['basic_allied', 'basic_nurse'].filter(code => supportActivities[code]), ...askedServices(job)],
      advanced: gender ? { gender } : {},
      suburb: { idx: location?.postCodeGeoId, txt: location?.address },
    },
    supportSessionsPerWeek: job.supportSessionsPerWeek || null,
    estimatedHoursPerWeek: job.estimatedHoursPerWeek,
    startDate: job.supportStartDate || null,
    timingDescription: job.timingDescription,
    jobSessions: jobSessions ? sentSessions(jobSessions) : null,
    houseworkKind: job.houseworkKind,
    houseworkEquipment: job.houseworkEquipment,
    supportKind: job.supportKind,
    supportLocation: job.supportLocation,
    transportKind: job.transportKind,
    transportLocation: job.transportLocation,
    vehicleRequirement: job.vehicleRequirement,
    vehicleRequirementDetails: job.vehicleRequirementDetails,
    source: job.source,
    origin: job.origin,
    scheduledEventDerivedUniqueId: job.scheduledEventDerivedUniqueId,
  };
}

/** Monday first. A day that was switched off sends nothing, whatever times it still holds. */
const sentSessions = (sessions: JobSessions) =>
  weekDaysOptions.flatMap(({ name, day }) =>
    (sessions[name]?.weekDaySelected ? sessions[name].timeSlots : []).map(({ startTime, endTime }) => ({
      id: '',
      endTime: toTwentyFourHours(endTime),
      startTime: toTwentyFourHours(startTime),
      weekDay: day,
    })),
  );

/** From what the back end tells whether it should be several jobs. `id` is that of an earlier answer. */
export function supportActivityOf(job: PostJobObject, id?: string): SupportActivityCreateDeleteUpdateInput {
  const chosen = Object.entries(job.supportActivities ?? {}).filter(([, isChosen]) => isChosen);
  return {
    action: id ? 'update' : 'create',
    attributes: {
      ...(id && { id }),
      splitAccepted: job.has_split,
      majorActivities: chosen.map(([code]) => code),
      minorActivities: askedServices(job),
    },
  };
}
