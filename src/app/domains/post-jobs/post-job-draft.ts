import type { PostedJobAttributes } from '@core/api/schema.generated';
import { fromTwentyFourHours } from '@core/dates/picker-times';
import type { Whole } from '@core/util/whole';
import { type JobSessions, type JobType, type PostJobObject, setRequestObj, weekDaysOptions } from './post-job-object';
import { type PostJobStep, postJobSteps, servicesOfSteps } from './post-job-steps';

/** The text of a draft, which also the web app reads and writes. */
export interface PostJobDraftContent {
  jobObj: { basicSocial?: boolean; basicPersonal?: boolean } & Partial<PostedJobAttributes>;
  /** The first open step; absent when none is. */
  navigationTracker?: { navigationValue: string; subNavigationValue: string };
  /** How older drafts tell what is done. */
  navigationObj?: { subNavigation?: { value: string; isShown?: boolean; isCompleted?: boolean }[] }[];
}

/** The ids of the services in each category. */
export interface KnownServices {
  dailyLiving: string[];
  personalCare: string[];
}

export function draftContentOf(job: PostJobObject, jobType: JobType, open?: PostJobStep): string {
  const content: PostJobDraftContent = {
    jobObj: {
      basicSocial: !!job.supportActivities?.['basic_social'],
      basicPersonal: !!job.supportActivities?.['basic_personal'],
      ...setRequestObj(job, jobType),
    },
    navigationTracker: open && { navigationValue: open.group, subNavigationValue: open.key },
  };
  return JSON.stringify(content);
}

/** Of a posted job; answered before there is a draft; told by the back end. */
type Unkept = 'id' | 'has_split' | 'supportDetails';
/** What only a public job asks. */
type ForAnyWorker = 'carerDescription' | 'preferredWorker';

export function restoreJob({ jobObj: kept }: PostJobDraftContent, jobType: JobType, known: KnownServices) {
  const { searchFilter, startDate, jobSessions, participantId } = kept;
  const asked = searchFilter?.basicSearch ?? [];
  const dailyLiving = known.dailyLiving.filter(id => asked.includes(id));
  const personalCare = known.personalCare.filter(id => asked.includes(id));
  const job: Whole<Omit<PostJobObject, Unkept | ForAnyWorker>> = {
    location: { postCodeGeoId: searchFilter?.suburb?.idx, address: searchFilter?.suburb?.txt },
    supportActivities: {
      basic_social: kept.basicSocial || dailyLiving.length > 0,
      basic_personal: kept.basicPersonal || personalCare.length > 0,
      basic_nurse: asked.includes('basic_nurse'),
      basic_allied: asked.includes('basic_allied'),
    },
    dailyLivingSocialCommunityServices: dailyLiving,
    personalCareServices: personalCare,
    frequency: kept.frequency,
    supportSessionsPerWeek: kept.supportSessionsPerWeek,
    estimatedHoursPerWeek: kept.estimatedHoursPerWeek,
    scheduling: kept.scheduling,
    // A single session isn't asked when it starts.
    supportStart: kept.frequency === 'once_off' ? null : startDate ? 'specificDate' : 'asap',
    supportStartDate: startDate,
    jobSessions: jobSessions && jobSessionWeekDays(jobSessions),
    timingDescription: kept.timingDescription,
    title: kept.title,
    jobDescription: kept.jobDescription,
    consumerDescription: kept.consumerDescription,
    participant: participantId ? { id: participantId } : null,
    houseworkKind: kept.houseworkKind,
    houseworkEquipment: kept.houseworkEquipment,
    supportKind: kept.supportKind,
    supportLocation: kept.supportLocation,
    transportKind: kept.transportKind,
    transportLocation: kept.transportLocation,
    vehicleRequirement: kept.vehicleRequirement,
    vehicleRequirementDetails: kept.vehicleRequirementDetails,
    source: kept.source,
    origin: kept.origin,
    scheduledEventDerivedUniqueId: kept.scheduledEventDerivedUniqueId,
  };
  if (jobType === 'private') return job;
  const preferredWorker = { gender: genderOption(searchFilter?.advanced?.gender) };
  return { ...job, carerDescription: kept.carerDescription, preferredWorker };
}

/** The preferred worker's gender as the select offers it. */
export function genderOption(gender?: string | null): string {
  const [first = '', ...rest] = gender?.toLowerCase() ?? '';
  const option = first.toUpperCase() + rest.join('');
  return option === 'Female' || option === 'Male' ? option : 'nopref';
}

/** The week's times as the editor takes them. */
export function jobSessionWeekDays(sessions: readonly KeptSession[]): JobSessions {
  const week = weekDaysOptions.map(({ name, day }) => {
    const timeSlots = sessions
      .filter(({ weekDay }) => weekDay === day)
      .map(({ startTime, endTime }) => ({
        startTime: fromTwentyFourHours(startTime),
        endTime: fromTwentyFourHours(endTime),
      }));
    return [name, { weekDaySelected: timeSlots.length ? true : null, timeSlots }] as const;
  });
  return Object.fromEntries(week);
}

interface KeptSession {
  weekDay?: string | null;
  startTime?: string | null;
  endTime?: string | null;
}

/** A draft may have been lying for longer than its client thought. */
const isPast = (day?: string | null) => !!day && day < fromTwentyFourHours('00:00')!.slice(0, 10);

/** What is shown follows from what the client asked for, what is done from the first open step. */
export function restoreSteps(content: PostJobDraftContent, jobType: JobType): PostJobStep[] {
  const { jobObj, navigationTracker, navigationObj } = content;
  const steps = postJobSteps(jobType);
  if (!navigationTracker) {
    const kept = navigationObj?.flatMap(({ subNavigation }) => subNavigation ?? []) ?? [];
    return steps.map(step => {
      const { isShown = step.isShown, isCompleted = false } = kept.find(({ value }) => value === step.key) ?? {};
      return { ...step, isShown: step.key === 'preferences' ? step.isShown : isShown, isDone: isCompleted };
    });
  }
  const isAsked = (service: string) =>
    jobObj[service as 'basicSocial'] === true || jobObj.searchFilter?.basicSearch?.includes(service);
  const open = steps.findIndex(({ key }) => key === navigationTracker.subNavigationValue);
  return steps.map((step, place) => {
    const isShown = servicesOfSteps[step.key]?.some(isAsked) ?? step.isShown;
    const isOutdated = step.key === 'frequencyDatesAndTimes' && isPast(jobObj.startDate);
    return { ...step, isShown, isDone: isShown && !isOutdated && (open < 0 || place < open) };
  });
}
