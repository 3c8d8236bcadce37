import { NgModule, type Type } from '@angular/core';
import { type Route, RouterModule, type Routes } from '@angular/router';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { createFeatureFlagResolveData, FeatureFlagResolver } from '@core/flags/feature-flag.resolver';
import { userGuard } from '@core/routes/guards';

const page = (path: string, title: string, loadComponent: () => Promise<Type<unknown>>): Route => ({
  path,
  loadComponent,
  data: { title },
  canActivate: [userGuard],
});

const viewPage = page('view/:id', 'View Private Job', () =>
  import('./view/private-jobs-view.page').then(m => m.PrivateJobsViewPage),
);

const routes: Routes = [
  {
    ...viewPage,
    data: {
      ...viewPage.data,
      resolveFeatureFlags: createFeatureFlagResolveData([FeatureFlagKey.PAYMENTS_INCLUDE_ZELVO_FEE_IN_TRANSPORT_COST]),
    },
    resolve: { featureFlags: FeatureFlagResolver },
  },
  page('recommended-workers/:jobId', 'Recommended Workers', () =>
    import('./recommended-workers.page').then(m => m.PrivateJobRecommendedWorkersPage),
  ),
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class PrivateJobsModule {}
