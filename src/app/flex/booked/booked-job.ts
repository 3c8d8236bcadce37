import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { ShownRecord } from '@core/lists/shown-record';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { leadToOwnPage } from '../own-page';

/** The job that a page's address names, once it is there. */
export function injectBookedJob(side: 'carer' | 'consumer'): ShownRecord<PostedJob> {
  const jobsService = inject(JobsService);
  const id = Number(inject(ActivatedRoute).snapshot.params['id']);
  const record = new ShownRecord<PostedJob>(() => jobsService.getPostedJobDetailsById(id));
  leadToOwnPage('booked', side, record.value);
  void record.load();
  return record;
}
