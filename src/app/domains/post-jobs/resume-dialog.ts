import type { OverlaysService } from '@core/overlays/overlays.service';
import type { JobType } from './post-job-object';

/** Whether a client who has drafts starts anew ("start") or goes on ("confirm"). */
export async function askToResume(overlays: OverlaysService, jobType: JobType, draftCount: number) {
  const alert = await overlays.alert({
    header: 'Resume your saved job?',
    message: messageFor(jobType, draftCount),
    backdropDismiss: false,
    buttons: [
      { text: 'Resume', role: 'confirm' },
      { text: 'Start', role: 'start' },
    ],
  });
  return (await alert.closed).role;
}

function messageFor(jobType: JobType, draftCount: number): string {
  if (jobType === 'private')
    return 'We’ve saved your job in progress. You can resume this job or delete it and start a new job.';
  return draftCount === 1
    ? 'You have 1 saved job draft. You can resume your draft or start a new job.'
    : `You have ${draftCount} saved job drafts. You can resume a draft or start a new job.`;
}
