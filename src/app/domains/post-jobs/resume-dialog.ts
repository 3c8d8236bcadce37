import type { OverlaysService } from '@core/overlays/overlays.service';
import type { JobType } from './post-job-object';

/** Whether a client who has drafts starts anew ("start") or goes on ("resume"). */
export async function askToResume(overlays: OverlaysService, jobType: JobType, draftCount: number) {
  const alert = await overlays.alert({
    header: 'Resume your saved job?',
    message: messageFor(jobType, draftCount),
    backdropDismiss: false,
    buttons: [
      { text: 'Start', role: 'start' },
      { text: 'Resume', role: 'resume' },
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
