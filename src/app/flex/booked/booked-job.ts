import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { ShownRecord } from '@core/lists/shown-record';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';

/** The job that a page's address names, once it is there. */
export function injectBookedJob(): ShownRecord<PostedJob> {
  const jobsService = inject(JobsService);
  const id = Number(inject(ActivatedRoute).snapshot.params['id']);
  const record = new ShownRecord<PostedJob>(() => jobsService.getPostedJobDetailsById(id));
  void record.load();
  return record;
}
