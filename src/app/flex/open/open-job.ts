import { inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { describeFailure } from '@core/api';
import { now, onDevice } from '@core/dates';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { Latest } from '@core/util/latest';

const againMs = 15_000;

/**
 * The job that an open page's address names. From `load` to `leave` the page follows its closing, which comes by the back
 * end's clock: for a phone that is ahead, the job is still open at first.
 */
export function injectOpenJob() {
  const jobsService = inject(JobsService);
  const overlays = inject(OverlaysService);
  const id = Number(inject(ActivatedRoute).snapshot.params['id']);
  const record = signal<PostedJob | null>(null);
  const latest = new Latest();
  let closing: ReturnType<typeof setTimeout> | undefined;

  const read = async () => {
    clearTimeout(closing);
    const job = await latest.ask(() => jobsService.getPostedJobDetailsById(id));
    if (!job) return;
    record.set(job);
    const closes = onDevice(job.timestamps?.closingTime);
    if (job.status?.clientStatus !== 'open' || !closes.isValid) return;
    closing = setTimeout(() => void follow(), Math.max(closes.diff(now()).toMillis(), againMs));
  };
  const follow = async (): Promise<void> => {
    try {
      await read();
    } catch (failure) {
      console.error('The job may have closed:', describeFailure(failure));
      closing = setTimeout(() => void follow(), againMs);
    }
  };

  return {
    id,
    record: record.asReadonly(),
    load: () => read().catch((failure: unknown) => overlays.tellFailure(failure)),
    leave: () => {
      clearTimeout(closing);
      latest.drop();
    },
  };
}
