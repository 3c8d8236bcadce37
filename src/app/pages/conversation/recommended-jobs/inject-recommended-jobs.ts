/*
 * Gives each caller its own short list of recommended jobs as read-only signals, with a load
 * function that fills them. Nothing is fetched before load is called.
 */
import { inject, signal } from '@angular/core';
import { JobsService, type WorkersPostedJobs } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';

const fewJobs = { first: 3, after: '' };

/** The three jobs that suit the worker best. */
export function injectRecommendedJobs(task: 'flex_recommendations' | 'one_off') {
  // inject works only in an injection context, so call this from a field initialiser or a
  // constructor.
  const [jobsService, overlays] = [inject(JobsService), inject(OverlaysService)];
  /** Not there until they have been loaded. */
  const jobs = signal<WorkersPostedJobs['nodes'] | undefined>(undefined);
  const [loading, hasError] = [signal(false), signal(false)];

  async function load(): Promise<void> {
    loading.set(true);
    try {
      jobs.set((await jobsService.getWorkersPostedJobs({ task, ...fewJobs })).nodes);
    } catch (failure) {
      hasError.set(true);
      // A failed request is told here and not thrown on, so callers may drop the promise of load.
      await overlays.tellFailure(failure);
    } finally {
      loading.set(false);
    }
  }
  return { jobs: jobs.asReadonly(), loading: loading.asReadonly(), hasError: hasError.asReadonly(), load };
}

export const viewDetailsClick = { object_type: 'button', object: 'find_replacement_job_view_job_details' };
