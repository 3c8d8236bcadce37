import { inject } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivateFn, Router } from '@angular/router';
import { JobsService } from '@domains/jobs/jobs.service';
import { type JobType, trackingIn } from '@domains/post-jobs/post-job-object';
import { PostJobsService } from '@domains/post-jobs/post-jobs.service';

const reviewPath = 'review-job';

/** The address says what kind of job it is. Pages of a new public job have no kind in theirs. */
const jobTypeOf = ({ parent }: ActivatedRouteSnapshot): JobType =>
  parent?.params['jobType'] === 'private' ? 'private' : 'public';

/** Where what was begun can be opened again. */
const drafts = '/tabs/jobs/consumer';

/** Leads on to where the job was left. Who can't read it stays where they are. */
export const openNextIncompleteStep: CanActivateFn = async route => {
  const postJobsService = inject(PostJobsService);
  const { changes } = inject(JobsService);
  const router = inject(Router);
  const { draftId } = route.queryParams;
  const tracking = trackingIn(route.queryParamMap);
  const address = await postJobsService.findNextIncompleteStep(jobTypeOf(route), draftId, tracking);
  if (address) return router.createUrlTree([address], { queryParams: route.queryParams });
  if (address === null) changes.tell(); // a list may still show the draft
  const canStay = address === undefined && router.lastSuccessfulNavigation() && !router.url.startsWith('/post-jobs/');
  return canStay ? false : router.parseUrl(drafts);
};

/** Whoever comes to a page by its address alone has no job yet: a draft is looked for first. */
export const hasJobUnderWay: CanActivateFn = route => {
  const postJobsService = inject(PostJobsService);
  const router = inject(Router);
  const { queryParams } = route;
  if (!postJobsService.isUnderWay(jobTypeOf(route))) {
    const start = `/post-jobs/add-job/${jobTypeOf(route)}/next-incomplete-step`;
    return router.createUrlTree([start], { queryParams });
  }
  // The job exists by now, and only has to be shared: what was changed on its steps would reach nobody.
  const { state } = postJobsService.current();
  if (state === 'unshared' && route.url[0]!.path !== reviewPath) {
    return router.createUrlTree([postJobsService.findAddress(reviewPath)], { queryParams });
  }
  const isFirstPart = !route.parent?.params['jobType'];
  if (isFirstPart === (state === 'begun')) return true;
  // The browser's back button leads to the first steps, which have moved since the job has its draft.
  return router.createUrlTree([postJobsService.findAddress(route.url[0]!.path)], { queryParams });
};

/** A page that was loaded anew has nothing to wait for. What the back end has begun stands among the drafts. */
export const hasSomethingToOpen: CanActivateFn = () => {
  const router = inject(Router);
  return !!router.lastSuccessfulNavigation() || router.parseUrl(drafts);
};
