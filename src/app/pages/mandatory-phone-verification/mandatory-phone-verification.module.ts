import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { MandatoryPhoneVerificationComponent } from './mandatory-phone-verification.component';
import { mandatoryPhoneVerificationGuard } from './mandatory-phone-verification.guard';
import { MaxAttemptsReachedComponent } from './max-attempts-reached.component';
import { PhoneVerificationSuccessComponent } from './phone-verification-success.component';

const canActivate = [mandatoryPhoneVerificationGuard];
const routes: Routes = [
  { path: '', component: MandatoryPhoneVerificationComponent, canActivate },
  { path: 'success', component: PhoneVerificationSuccessComponent, canActivate },
  { path: 'max-attempts-reached', component: MaxAttemptsReachedComponent, canActivate },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class MandatoryPhoneVerificationModule {}
