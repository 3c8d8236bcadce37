/** What people do with applications and shared jobs, as the analytics side knows it. */
export const JobApplicationAnalyticsTargets = {
  startConversation: 'Start a conversation',
  declineApplication: 'Decline application',
  publicJobApplicationDismissedJobApplicationsIveReceivedOnMobile:
    'Public job application dismissed job applications Ive received on mobile',
  privateJobSharedDismissedInJobsIveSharedOnMobile: 'Private job shared dismissed in Jobs Ive shared on mobile',
  filterByJobApplicationsReceivedOnMobile: 'Filter by job applications received on mobile',
  publicJobApplicationDismissedInJobsIveAppliedForOnMobile:
    'Public job application dismissed in Jobs Ive applied for on mobile',
  privateJobShareDismissedOnJobsSharedWithMeOnMobile: 'Private job share dismissed on Jobs shared with me on mobile',
} as const;
