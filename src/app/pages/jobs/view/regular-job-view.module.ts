/*
 * Maps the paths under one job to its pages, each loaded only when visited. The bare path goes
 * through `roleGuard`, whose data names a route for each of the two roles.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { roleGuard } from '@core/routes/role.guard';

/**
 * Shared by the bare path and 'carer', so both show the same page.
 */
const loadWorkersView = () => import('./jobs-view.page').then(m => m.JobsViewPage);

/**
 * The bare path needs `pathMatch: 'full'`, since an empty path would otherwise match as a prefix
 * of the others.
 */
const routes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: loadWorkersView,
    canActivate: [roleGuard],
    data: {
      roleRoutes: [
        { role: 'carer', route: 'jobs/view/:id/carer' },
        { role: 'consumer', route: 'jobs/view/:id/consumer' },
      ],
    },
  },
  { path: 'carer', loadComponent: loadWorkersView, data: { title: 'Carer Job Details' } },
  {
    path: 'consumer',
    loadComponent: () => import('./consumer-jobs-view.page').then(m => m.ConsumerJobsViewPage),
    data: { title: 'Consumer Job Details' },
  },
  {
    path: 'review',
    loadComponent: () => import('./regular-job-consumer-review.page').then(m => m.RegularJobConsumerReviewPage),
    data: { title: 'Review Job' },
  },
  {
    path: 'sorry',
    loadComponent: () => import('./sorry.page').then(m => m.SorryPage),
    data: { title: 'Job Unavailable' },
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class RegularJobViewModule {}
