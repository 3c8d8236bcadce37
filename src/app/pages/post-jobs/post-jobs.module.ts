import { NgModule, type Type } from '@angular/core';
import { type Data, type Route, RouterModule, type Routes } from '@angular/router';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { createFeatureFlagResolveData, FeatureFlagResolver } from '@core/flags/feature-flag.resolver';
import { userGuard } from '@core/routes/guards';
import { EditSupportDetailsPreferencesComponent } from './edit/edit-support-details-preferences.component';
import { hasJobUnderWay, hasSomethingToOpen, openNextIncompleteStep } from './post-job.guards';
import { ReviewJobComponent } from './review/review-job.component';
import { ActivityDetailsComponent } from './steps/activity-details.component';
import { FrequencyDatesAndTimesComponent } from './steps/frequency-dates-and-times.component';
import { JobPostLoadingComponent } from './steps/job-post-loading.component';
import { JobSplitRecommendationComponent } from './steps/job-split-recommendation.component';
import { LocationComponent } from './steps/location.component';
import { PreferencesComponent } from './steps/preferences.component';
import { ServicesComponent } from './steps/services.component';
import { SupportActivitiesComponent } from './steps/support-activities.component';
import { SupportDetailsComponent } from './steps/support-details.component';
import { SuccessPageComponent } from './success/success-page.component';

const step = (path: string, component: Type<unknown>, data: Data = {}): Route => ({
  path,
  component,
  data,
  canActivate: [hasJobUnderWay],
});

const review: Route = {
  path: 'review-job',
  component: ReviewJobComponent,
  data: { resolveFeatureFlags: createFeatureFlagResolveData([FeatureFlagKey.ACTIVATION_RENAMING_GA4_SEGMENT_EVENTS]) },
  resolve: { featureFlags: FeatureFlagResolver },
};

const steps: Routes = [
  { path: '', pathMatch: 'full', redirectTo: '/tabs/home' },
  { path: 'next-incomplete-step', component: LocationComponent, canActivate: [openNextIncompleteStep] },
  step('support-activities', SupportActivitiesComponent),
  step('daily-living-social-community', ServicesComponent, { isPersonalCareService: false }),
  step('personal-care', ServicesComponent, { isPersonalCareService: true }),
  { path: 'loading', component: JobPostLoadingComponent, canActivate: [hasSomethingToOpen] },
  step('social-and-community-support-details', ActivityDetailsComponent, { questions: 'social' }),
  step('transport-details', ActivityDetailsComponent, { questions: 'transport' }),
  step('light-housework-details', ActivityDetailsComponent, { questions: 'housework' }),
  step('location', LocationComponent),
  step('frequency-dates-times', FrequencyDatesAndTimesComponent),
  step('support-details', SupportDetailsComponent),
  step('preferences', PreferencesComponent),
  { ...review, canActivate: [hasJobUnderWay] },
  step('job-split-recommendation', JobSplitRecommendationComponent),
];

const routes: Routes = [
  { path: 'add-job/:jobType', canActivate: [userGuard], children: steps },
  { path: 'service-selection', canActivate: [userGuard], children: steps },
  {
    path: 'edit-job/:jobType/:id',
    canActivate: [userGuard],
    children: [{ path: 'edit-details-preferences', component: EditSupportDetailsPreferencesComponent }, review],
  },
  { path: 'success', component: SuccessPageComponent, canActivate: [userGuard] },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class PostJobsModule {}
