import { inject } from '@angular/core';
import { Router } from '@angular/router';

const jobPages = /^\/(jobs\/view|private-jobs\/view|flex\/jobs\/(open|booked))\//;

/** Whoever comes back from a job that they opened finds their place in the list; whoever comes anew starts at its top. */
export function injectPlaceInList() {
  const router = inject(Router);
  let isReadingJob = false;
  return {
    leave: () => void (isReadingJob = jobPages.test(router.url)),
    isKept: () => isReadingJob,
  };
}
