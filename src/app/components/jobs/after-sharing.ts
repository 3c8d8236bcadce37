import { inject, signal } from '@angular/core';
import { PageFocus } from '@core/overlays/page-focus.service';
import { JobSharing } from '@domains/jobs/job-sharing.service';
import { NavController } from '@ionic/angular/nav-controller';

/** What `app-job-shared-successfully` tells. */
interface SharedJob {
  jobId: string;
  jobType: 'public' | 'private';
  channelUrl: string;
  /** Of the worker. */
  firstName: string;
}

/**
 * What follows once a job is shared: the first one with a worker ends on a page of its own, which takes the place of the
 * screen while there is a `sharedJob`, others in the conversation.
 */
export function injectAfterSharing() {
  const sharing = inject(JobSharing);
  const navController = inject(NavController);
  const pageFocus = inject(PageFocus);
  const sharedJob = signal<SharedJob | undefined>(undefined);

  return {
    sharedJob: sharedJob.asReadonly(),

    async goOn(
      shared: SharedJob,
      openConversation: () => unknown = () => navController.navigateForward(['/conversation', shared.channelUrl]),
    ): Promise<void> {
      pageFocus.give(); // the button that shared the job goes
      if (sharing.endsBeginning(shared.channelUrl)) sharedJob.set(shared);
      else await openConversation();
    },

    close: (): void => sharedJob.set(undefined),
  };
}
