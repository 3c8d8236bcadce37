import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { AGREEMENT_VIEW_FEATURE_FLAGS } from '@domains/agreements/agreement-view-feature-flags';
import { FeatureFlagResolver } from '@core/flags/feature-flag.resolver';
import { userGuard } from '@core/routes/guards';
import { AgreementsPage } from './agreements.page';
import { CreateUpdateAgreementResolver } from './create/create-update-agreement.resolver';

const routes: Routes = [
  { path: '', component: AgreementsPage, canActivate: [userGuard] },
  {
    path: 'view/:id',
    loadComponent: () => import('./view/agreements-view.page').then(m => m.AgreementsViewPage),
    canActivate: [userGuard],
    data: { resolveFeatureFlags: AGREEMENT_VIEW_FEATURE_FLAGS },
    resolve: { featureFlags: FeatureFlagResolver },
  },
  {
    path: 'create/:conversationId',
    loadComponent: () =>
      import('./create/create-update-agreement.component').then(m => m.CreateUpdateAgreementComponent),
    canActivate: [userGuard],
    resolve: { createUpdateAgreementData: CreateUpdateAgreementResolver },
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class AgreementsPageModule {}
