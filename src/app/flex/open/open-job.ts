import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { now, onDevice } from '@core/dates';
import { ShownRecord } from '@core/lists/shown-record';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';

const againMs = 15_000;

/**
 * The job that an open page's address names. From `load` to `leave` the page follows its closing, which comes by the back
 * end's clock: for a phone that is ahead, the job is still open at first.
 */
export function injectOpenJob() {
  const jobsService = inject(JobsService);
  const id = Number(inject(ActivatedRoute).snapshot.params['id']);
  const record = new ShownRecord<PostedJob>(() => jobsService.getPostedJobDetailsById(id));
  let closing: ReturnType<typeof setTimeout> | undefined;
  let isFollowed = false;

  const follow = () => {
    clearTimeout(closing);
    const { status, timestamps } = record.value() ?? {};
    const closes = onDevice(timestamps?.closingTime);
    if (!isFollowed || status?.clientStatus !== 'open' || !closes.isValid) return;
    const waitMs = Math.max(closes.diff(now()).toMillis(), againMs);
    closing = setTimeout(() => void record.catchUp().then(follow), waitMs);
  };

  return {
    id,
    record: record.value,
    hasFailed: record.hasFailed,
    load: async () => {
      isFollowed = true;
      await record.load();
      follow();
    },
    leave: () => {
      isFollowed = false;
      clearTimeout(closing);
      record.drop();
    },
  };
}
