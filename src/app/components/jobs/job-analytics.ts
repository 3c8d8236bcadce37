export const JobApplicationAnalyticsEvents = { jobApplicationSent: 'Job Application Sent' } as const;

export const JobsAnalyticsTargets = {
  jobUnsaved: 'Job unsaved',
  jobSaved: 'Job saved',
  activeJobsTappedOnMobile: 'Active jobs tapped on mobile',
  jobSummaryCardTappedFromJobsOnMobile: 'Job summary card tapped from jobs on mobile',
  archiveJobsTappedOnMobile: 'Archive jobs tapped on mobile',
} as const;
