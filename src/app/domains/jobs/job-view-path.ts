export interface ViewableJob {
  id: string;
  jobKind?: { kind?: string | null } | null;
}

/** Where either side reads a job: a private one has a page of its own. */
export const jobViewPath = ({ id, jobKind }: ViewableJob) =>
  `/${jobKind?.kind === 'private' ? 'private-jobs' : 'jobs'}/view/${id}`;

/** Where a client finds workers with whom they could share a job. */
export const recommendedWorkersPath = ({ id, jobKind }: ViewableJob) =>
  jobKind?.kind === 'private'
    ? `/private-jobs/recommended-workers/${id}`
    : `/jobs/view/${id}/consumer?tab=recommended-workers`;
