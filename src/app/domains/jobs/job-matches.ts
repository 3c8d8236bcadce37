import { inject } from '@angular/core';
import { describeFailure } from '@core/api';
import { Latest } from '@core/util/latest';
import { type JobShare, JobsService } from './jobs.service';

/**
 * Made once as a field: asks with whom a job was shared. Pages do without these names, so nobody is told of a failure;
 * undefined then, and for an answer that a newer question has overtaken.
 */
export function injectJobMatches(): (jobId: string | number) => Promise<JobShare[] | undefined> {
  const jobsService = inject(JobsService);
  const latest = new Latest();
  return async jobId => {
    try {
      return await latest.ask(() => jobsService.getJobMatches(jobId));
    } catch (failure) {
      console.error('Nobody knows with whom the job was shared:', describeFailure(failure));
      return undefined;
    }
  };
}
