import { NgModule, type Type } from '@angular/core';
import { type Route, RouterModule, type Routes } from '@angular/router';
import { AGREEMENT_VIEW_FEATURE_FLAGS } from '@domains/agreements/agreement-view-feature-flags';
import { FeatureFlagResolver } from '@core/flags/feature-flag.resolver';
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

/** Nothing stands at a folder's own address. */
const folder: Route = { path: '', pathMatch: 'full', redirectTo: '/tabs/home' };

const routes: Routes = [
  folder,
  // Here clients change a private job before they share it. They write a new one in `post-jobs`.
  {
    path: 'create',
    data: { title: 'Create Private Job' },
    canActivate: [userGuard],
    children: [
      folder,
      page('steps', 'Create Private Job Steps', () => import('./create/steps.page').then(m => m.PrivateJobStepsPage)),
      page('step1', 'Create Private Job Step 1', () => import('./create/step1.page').then(m => m.PrivateJobStep1Page)),
      page('step2', 'Create Private Job Step 2', () => import('./create/step2.page').then(m => m.PrivateJobStep2Page)),
      page('step3', 'Create Private Job Step 3', () => import('./create/step3.page').then(m => m.PrivateJobStep3Page)),
      page('step4', 'Create Private Job Step 4', () => import('./create/step4.page').then(m => m.PrivateJobStep4Page)),
      page('review', 'Review Private Job', () => import('./create/review.page').then(m => m.PrivateJobReviewPage)),
      page('reviewPostToLocalWorker', 'Review Post To Local Workers', () =>
        import('./local-workers/review-post-to-local-workers.component').then(m => m.ReviewPostToLocalWorkersComponent),
      ),
    ],
  },
  {
    ...viewPage,
    data: { ...viewPage.data, resolveFeatureFlags: AGREEMENT_VIEW_FEATURE_FLAGS },
    resolve: { featureFlags: FeatureFlagResolver },
  },
  page('recommended-workers/:jobId', 'Recommended Workers', () =>
    import('./recommended-workers.page').then(m => m.PrivateJobRecommendedWorkersPage),
  ),
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class PrivateJobsModule {}
