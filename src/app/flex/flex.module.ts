import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { createFeatureFlagResolveData, FeatureFlagResolver } from '@core/flags/feature-flag.resolver';
import { userGuard } from '@core/routes/guards';
import { SoftBanGuard } from '@core/soft-ban/soft-ban.guard';

// This module comes with the first screen; its pages needn't.
const routes: Routes = [
  {
    path: 'jobs',
    canActivate: [userGuard],
    children: [
      {
        path: 'create',
        canActivate: [SoftBanGuard],
        children: [
          {
            path: 'form',
            loadComponent: () => import('./form/jobs-form.page').then(m => m.JobsFormPage),
            resolve: { featureFlags: FeatureFlagResolver },
            data: {
              resolveFeatureFlags: createFeatureFlagResolveData([
                FeatureFlagKey.ACTIVATION_RENAMING_GA4_SEGMENT_EVENTS,
              ]),
            },
          },
          { path: 'info', loadComponent: () => import('./info/flex-job-info.page').then(m => m.FlexJobInfoPage) },
        ],
      },
      {
        path: 'open/carer/:id',
        loadComponent: () => import('./open/carer-open-job.page').then(m => m.CarerOpenJobPage),
      },
      {
        path: 'open/consumer/:id',
        loadComponent: () => import('./open/consumer-open-job.page').then(m => m.ConsumerOpenJobPage),
      },
      {
        path: 'booked/carer/:id',
        loadComponent: () => import('./booked/carer-booked-job.page').then(m => m.CarerBookedJobPage),
      },
      {
        path: 'booked/consumer/:id',
        loadComponent: () => import('./booked/consumer-booked-job.page').then(m => m.ConsumerBookedJobPage),
      },
    ],
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class FlexModule {}
