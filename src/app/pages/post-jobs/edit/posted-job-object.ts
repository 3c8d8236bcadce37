import { asWritten, dateText } from '@core/dates';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { jobSessionWeekDays, type KnownServices } from '@domains/post-jobs/post-job-draft';
import type { PostJobObject } from '@domains/post-jobs/post-job-object';

/** A posted job as the pages of the wizard read it. It starts on the day that the back end wrote, wherever the phone is. */
export function postedJobObject(job: PostedJob, known: KnownServices): PostJobObject {
  const codes = (job.serviceCategories ?? []).map(({ code }) => code ?? '');
  const startTime = job.timestamps?.startTime;
  const sessions = (job.jobSessions ?? []).map(({ weekDay, period }) => ({ weekDay, ...period }));
  return {
    id: job.id,
    title: job.title,
    jobDescription: job.jobDescription,
    consumerDescription: job.consumerDescription,
    carerDescription: job.carerDescription,
    preferredWorker: job.preferredWorker,
    participant: job.participant,
    location: job.location,
    supportDetails: job.supportDetails,
    dailyLivingSocialCommunityServices: codes.filter(code => known.dailyLiving.includes(code)),
    personalCareServices: codes.filter(code => known.personalCare.includes(code)),
    supportActivities: { basic_nurse: codes.includes('basic_nurse'), basic_allied: codes.includes('basic_allied') },
    frequency: job.frequency,
    scheduling: job.scheduling,
    estimatedHoursPerWeek: job.estimatedHoursPerWeek,
    supportSessionsPerWeek: job.supportSessionsPerWeek,
    supportStart: startTime ? 'specificDate' : 'asap',
    supportStartDate: startTime ? dateText(asWritten(startTime), 'isoDate') : '',
    jobSessions: jobSessionWeekDays(sessions),
    timingDescription: job.timingDescription,
  };
}
