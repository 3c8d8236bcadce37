import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { SoftBanGuard } from '@core/soft-ban/soft-ban.guard';
import { QuietPage } from '@shared/quiet-page/quiet.page';

const closedToRestricted = [
  'byName',
  'triage',
  'wwcc',
  'careType',
  'services/:careType',
  'gender',
  'worker-search-location',
  'worker-search-name',
];

const routes: Routes = [
  ...closedToRestricted.map(path => ({
    path,
    component: QuietPage,
    canActivate: [SoftBanGuard],
    data: { softBanForceRedirectToRoot: true },
  })),
  { path: '', component: QuietPage },
  { path: '**', component: QuietPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class SearchPageModule {}
