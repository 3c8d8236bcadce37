import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { createFeatureFlagResolveData, FeatureFlagResolver } from '@core/flags/feature-flag.resolver';
import { SoftBanGuard } from '@core/soft-ban/soft-ban.guard';
import { HomeUserResolver } from './home-user.resolver';
import { HomePage } from './home.page';

const routes: Routes = [
  {
    path: '',
    component: HomePage,
    canActivate: [SoftBanGuard],
    data: {
      softBanShowModalOnce: true,
      resolveFeatureFlags: createFeatureFlagResolveData([FeatureFlagKey.NETWORKERS_MANAGE_UPCOMING_HOLIDAY_SUPPORT]),
    },
    resolve: { user: HomeUserResolver, featureFlags: FeatureFlagResolver },
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class HomePageModule {}
