import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Phone } from '@core/device/phone';
import { ShownRecord } from '@core/lists/shown-record';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { TabsService } from '@domains/unread/tabs.service';
import { exhaustMap, filter, merge, Subscription } from 'rxjs';
import { leadToBooked } from './lead-to-booked';

/** The job that an open page's address names. While it is open the page follows it, from `follow` to `leave`. */
export function injectOpenJob(side: 'carer' | 'consumer') {
  const jobsService = inject(JobsService);
  const id = Number(inject(ActivatedRoute).snapshot.params['id']);
  const record = new ShownRecord<PostedJob>(() => jobsService.getPostedJobDetailsById(id));
  // With a booking comes an agreement, and that counts as new for the worker at once.
  const news = merge(jobsService.changes.all$, inject(TabsService).unreadBroadcaster(), inject(Phone).resume$);
  let following = Subscription.EMPTY;
  leadToBooked(side, record.value);

  return {
    id,
    record,
    follow: () => {
      following = news
        .pipe(
          filter(() => record.value()?.status?.clientStatus === 'open'),
          exhaustMap(() => record.load()),
        )
        .subscribe();
    },
    leave: () => {
      following.unsubscribe();
      record.drop();
    },
  };
}
