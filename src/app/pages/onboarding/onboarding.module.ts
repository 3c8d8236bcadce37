import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { OnboardingComponent } from './onboarding.component';
import { OnboardingSetupGuard, OnboardingVerificationGuard } from './onboarding.guards';
import { ProfilePhotoComponent } from './profile-photo/profile-photo.component';
import { VerifyMobileNumberComponent } from './verify-mobile/verify-mobile-number.component';
import { YourNameComponent } from './your-name/your-name.component';

const routes: Routes = [
  {
    path: '',
    canActivate: [OnboardingVerificationGuard],
    canActivateChild: [OnboardingSetupGuard],
    children: [
      { path: '', component: OnboardingComponent },
      { path: 'verify-mobile', component: VerifyMobileNumberComponent },
      { path: 'your-name', component: YourNameComponent },
      { path: 'profile-photo', component: ProfilePhotoComponent },
    ],
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class OnboardingModule {}
