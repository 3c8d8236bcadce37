import type { PostedJobAttributes } from '@core/api/schema.generated';
import type { PrivateJob } from '@domains/jobs/jobs.service';
import { daysAndTimesOf } from './create/preferred-days';

function commonAttributes(job: PrivateJob): PostedJobAttributes {
  const gender = job.preferredWorker?.gender?.toLowerCase();
  const { location } = job;
  return {
    jobDescription: job.jobDescription,
    consumerDescription: job.consumerDescription,
    carerDescription: job.carerDescription,
    frequency: job.frequency,
    hours: job.hours,
    scheduling: job.scheduling,
    participantId: job.participant?.id,
    searchFilter: {
      basicSearch: (job.serviceCategories ?? []).flatMap(({ code }) => code ?? []),
      advanced: gender ? { gender } : {},
      // A saved job stays where it is.
      ...(!job.id && { suburb: { idx: location?.postCodeGeoId, txt: location?.address } }),
    },
  };
}

/** As the client sends it to one worker. */
export const privateAttributes = (job: PrivateJob, title: string): PostedJobAttributes => ({
  ...commonAttributes(job),
  title,
  kind: 'private',
  ...(job.scheduling === 'specific' && { daysAndTimes: daysAndTimesOf(job.days?.times ?? []) }),
});

/** As all workers nearby will see it. */
export const publicAttributes = (job: PrivateJob): PostedJobAttributes => ({
  ...commonAttributes(job),
  title: job.title,
  kind: 'public',
  supportSessionsPerWeek: job.supportSessionsPerWeek || null,
  estimatedHoursPerWeek: job.estimatedHoursPerWeek,
  startDate: job.timestamps?.startTime || null,
  timingDescription: job.timingDescription,
  jobSessions: (job.jobSessions ?? []).map(({ id, weekDay, period }) => ({
    id,
    endTime: period?.endTime,
    startTime: period?.startTime,
    weekDay,
  })),
});
