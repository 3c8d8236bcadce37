import { inject } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivateFn, Router } from '@angular/router';
import type { JobType } from '@core/post-jobs/post-job-object';
import { PostJobsService } from '@core/post-jobs/post-jobs.service';

/** The address says what kind of job it is. Pages of a new public job have no kind in theirs. */
const jobTypeOf = ({ parent }: ActivatedRouteSnapshot): JobType =>
  parent?.params['jobType'] === 'private' ? 'private' : 'public';

/** Leads on to where the job was left. The page itself shows only when nobody knows. */
export const openNextIncompleteStep: CanActivateFn = async route => {
  const postJobsService = inject(PostJobsService);
  const router = inject(Router);
  const { draftId = null, ...tracking } = route.queryParams;
  const address = await postJobsService.findNextIncompleteStep(jobTypeOf(route), draftId, tracking);
  return address ? router.createUrlTree([address], { queryParams: route.queryParams }) : true;
};

/** Whoever comes to a page by its address alone has no job yet: a draft is looked for first. */
export const hasJobUnderWay: CanActivateFn = route => {
  const isUnderWay = inject(PostJobsService).isUnderWay(jobTypeOf(route));
  const { queryParams } = route;
  const start = `/post-jobs/add-job/${jobTypeOf(route)}/next-incomplete-step`;
  return isUnderWay || inject(Router).createUrlTree([start], { queryParams });
};
