/** What clients and workers do with applications and shared jobs, as the analytics side knows it. */
export const JobApplicationAnalyticsTargets = {
  startConversation: 'Start a conversation',
  declineApplication: 'Decline application',
  sharePrivateJob: 'Share private job clicked',
  publicJobApplicationDismissedInJobsIveAppliedForOnMobile:
    'Public job application dismissed in Jobs Ive applied for on mobile',
  publicJobApplicationDismissedJobApplicationsIveReceivedOnMobile:
    'Public job application dismissed job applications Ive received on mobile',
  privateJobShareDismissedOnJobsSharedWithMeOnMobile: 'Private job share dismissed on Jobs shared with me on mobile',
  privateJobSharedDismissedInJobsIveSharedOnMobile: 'Private job shared dismissed in Jobs Ive shared on mobile',
  filterByJobApplicationsReceivedOnMobile: 'Filter by job applications received on mobile',
} as const;

export const JobApplicationAnalyticsEvents = { jobApplicationSent: 'Job Application Sent' } as const;

export const JobsAnalyticsTargets = {
  jobUnsaved: 'Job unsaved',
  jobSaved: 'Job saved',
  activeJobsTappedOnMobile: 'Active jobs tapped on mobile',
  jobSummaryCardTappedFromJobsOnMobile: 'Job summary card tapped from jobs on mobile',
  archiveJobsTappedOnMobile: 'Archive jobs tapped on mobile',
} as const;
