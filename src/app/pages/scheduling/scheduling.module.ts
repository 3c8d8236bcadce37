import { NgModule } from '@angular/core';
import { type Route, RouterModule, type Routes } from '@angular/router';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { createFeatureFlagResolveData, FeatureFlagResolver } from '@core/flags/feature-flag.resolver';
import { EventListComponent } from './event-list/event-list.component';
import { PlanSessionDetailComponent } from './plan-session-detail/plan-session-detail.component';

const withFlag = (key: string): Pick<Route, 'data' | 'resolve'> => ({
  data: { resolveFeatureFlags: createFeatureFlagResolveData([key]) },
  resolve: { featureFlags: FeatureFlagResolver },
});

const routes: Routes = [
  {
    path: '',
    component: EventListComponent,
    ...withFlag(FeatureFlagKey.NETWORKERS_MANAGE_UPCOMING_HOLIDAY_SUPPORT),
  },
  {
    path: 'plan-session-detail/:derivedUniqueId',
    component: PlanSessionDetailComponent,
    ...withFlag(FeatureFlagKey.NETWORKERS_POST_JOBS_FROM_MANAGE_SESSIONS_BASED_ON_CANCELLATION_DATE),
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class SchedulingModule {}
