import { Service, signal } from '@angular/core';
import { forgetAtSignOut } from '@core/session';
import type { PostedJob } from '@domains/jobs/jobs.service';

/** The private job that a client is about to post to all workers nearby, as it was corrected so far. */
@Service()
export class JobForLocalWorkers {
  readonly job = signal<PostedJob | null>(null);

  constructor() {
    forgetAtSignOut(() => this.job.set(null));
  }
}
