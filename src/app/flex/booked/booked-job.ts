import { inject, type Signal, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';

/** The job that a page's address names, once it is there. */
export function injectBookedJob(): Signal<PostedJob | null> {
  const overlays = inject(OverlaysService);
  const job = signal<PostedJob | null>(null);
  inject(JobsService)
    .getPostedJobDetailsById(Number(inject(ActivatedRoute).snapshot.params['id']))
    .then(found => job.set(found))
    .catch((failure: unknown) => overlays.tellFailure(failure));
  return job;
}
