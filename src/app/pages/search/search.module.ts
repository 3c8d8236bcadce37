import { inject, NgModule } from '@angular/core';
import { type CanActivateFn, type Route, Router, RouterModule } from '@angular/router';
import { SoftBanGuard } from '@core/soft-ban/soft-ban.guard';

const closedToRestricted = (path: string, loadComponent: Route['loadComponent']): Route => ({
  path,
  loadComponent,
  canActivate: [SoftBanGuard],
  data: { softBanForceRedirectToRoot: true },
});

/** A page that was loaded anew has forgotten the answers before it. */
const hasEarlierAnswers: CanActivateFn = () => {
  const router = inject(Router);
  return !!router.lastSuccessfulNavigation() || router.parseUrl('/search/triage');
};

const laterQuestion = (path: string, loadComponent: Route['loadComponent']): Route => ({
  ...closedToRestricted(path, loadComponent),
  canActivate: [hasEarlierAnswers, SoftBanGuard],
});

/** Restricted people are stopped by the back end's answer. */
const profile = (path: string): Route => ({
  path,
  loadComponent: () => import('./view-worker/search-view-worker.page').then(m => m.SearchViewWorkerPage),
  data: { title: 'View Worker' },
});

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', redirectTo: 'worker-search-location' },
      profile('view/:user_id'),
      profile('view/:user_id/share/:shareJobId'),
      closedToRestricted('byName', () => import('./by-name/search.page').then(m => m.SearchPage)),
      closedToRestricted('triage', () => import('./guided/search-triage.page').then(m => m.SearchTriagePage)),
      laterQuestion('wwcc', () => import('./guided/search-wwcc.page').then(m => m.SearchWWCCPage)),
      laterQuestion('careType', () => import('./guided/search-care-type.page').then(m => m.SearchCareTypePage)),
      laterQuestion('services/:careType', () =>
        import('./guided/search-services.page').then(m => m.SearchServicesPage),
      ),
      laterQuestion('gender', () => import('./guided/search-gender.page').then(m => m.SearchGenderPage)),
      closedToRestricted('worker-search-location', () =>
        import('./by-location/worker-search-by-location.component').then(m => m.WorkerSearchByLocationComponent),
      ),
      closedToRestricted('worker-search-name', () =>
        import('./by-name/worker-search-by-name.component').then(m => m.WorkerSearchByNameComponent),
      ),
    ]),
  ],
})
export class SearchPageModule {}
