/*
 * Maps the addresses below the jobs root to pages that are loaded on demand. The bare root passes
 * through `roleGuard`, which gets a route for each of the two roles.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { roleGuard } from '@core/routes/role.guard';
import { SoftBanGuard } from '@core/soft-ban/soft-ban.guard';

/**
 * Shared by the root and `carer`, so both load the same page.
 */
const loadCarerJobs = () => import('./carer/carer-jobs.page').then(m => m.CarerJobsPage);

/**
 * The root needs `pathMatch: 'full'`, as an empty path is otherwise a prefix of every address.
 */
const routes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: loadCarerJobs,
    canActivate: [roleGuard],
    data: {
      roleRoutes: [
        { role: 'carer', route: 'jobs/carer' },
        { role: 'consumer', route: 'jobs/consumer' },
      ],
    },
  },
  { path: 'carer', loadComponent: loadCarerJobs, canActivate: [SoftBanGuard], data: { title: 'Carer Jobs' } },
  {
    path: 'consumer',
    loadComponent: () => import('./consumer/consumer-jobs.page').then(m => m.ConsumerJobsPage),
    canActivate: [SoftBanGuard],
    data: { title: 'Consumer Jobs' },
  },
  {
    path: 'consumer/job-posted/:jobId',
    loadComponent: () => import('./consumer/job-posted.page').then(m => m.JobPostedPage),
    data: { title: 'Job posted' },
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class JobsPageModule {}
