import { NgModule } from '@angular/core';
import { type Route, RouterModule } from '@angular/router';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { createFeatureFlagResolveData, FeatureFlagResolver } from '@core/flags/feature-flag.resolver';
import { SoftBanGuard } from '@core/soft-ban/soft-ban.guard';
import { QuietPage } from '@shared/quiet-page/quiet.page';

const closedToRestricted = (path: string, loadComponent: Route['loadComponent']): Route => ({
  path,
  loadComponent,
  canActivate: [SoftBanGuard],
  data: { softBanForceRedirectToRoot: true },
});

/** Restricted people are stopped by the back end's answer. */
const profile = (path: string): Route => ({
  path,
  loadComponent: () => import('./view-worker/search-view-worker.page').then(m => m.SearchViewWorkerPage),
  data: {
    title: 'View Worker',
    resolveFeatureFlags: createFeatureFlagResolveData([FeatureFlagKey.SP_FIRST_JOBS_REFERENCES_IN_PROFILE]),
  },
  resolve: { featureFlags: FeatureFlagResolver },
});

const quiet = () => QuietPage;

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', redirectTo: 'worker-search-location' },
      profile('view/:user_id'),
      profile('view/:user_id/share/:shareJobId'),
      closedToRestricted('byName', quiet),
      closedToRestricted('triage', quiet),
      closedToRestricted('wwcc', quiet),
      closedToRestricted('careType', quiet),
      closedToRestricted('services/:careType', quiet),
      closedToRestricted('gender', quiet),
      closedToRestricted('worker-search-location', quiet),
      closedToRestricted('worker-search-name', quiet),
    ]),
  ],
})
export class SearchPageModule {}
