import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { SoftBanGuard } from '@core/soft-ban/soft-ban.guard';

// This module comes with the first screen; what stands in for its pages needn't.
const loadComponent = () => import('@shared/quiet-page/quiet.page').then(m => m.QuietPage);

const routes: Routes = [
  {
    path: 'jobs/create',
    canActivate: [SoftBanGuard],
    children: [
      { path: 'form', loadComponent },
      { path: 'info', loadComponent },
    ],
  },
  { path: '', loadComponent },
  { path: '**', loadComponent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class FlexModule {}
