import { NgModule, type Type } from '@angular/core';
import { type Route, RouterModule, type Routes } from '@angular/router';
import { ConsumerAgeComponent } from './consumer/consumer-age.component';
import { ConsumerFundingComponent } from './consumer/consumer-funding.component';
import { ConsumerHoursComponent } from './consumer/consumer-hours.component';
import { ConsumerIntendedStartComponent } from './consumer/consumer-intended-start.component';
import { ConsumerNdisComponent } from './consumer/consumer-ndis.component';
import { ConsumerParticipantDetailsComponent } from './consumer/consumer-participant-details.component';
import { ConsumerServicesComponent } from './consumer/consumer-services.component';
import { ConsumerSupportTypeComponent } from './consumer/consumer-support-type.component';
import { ConsumerWhoComponent } from './consumer/consumer-who.component';
import { HomeCarePackageLeadProviderComponent } from './consumer/home-care-package-lead-provider.component';
import { RequestCallFromQuillbyComponent } from './consumer/request-call-from-quillby.component';
import { DetailsComponent } from './details/details.component';
import { LocationComponent } from './location/location.component';
import { PreviewComponent } from './preview/preview.component';
import { RegisterGuard } from './register.guard';
import {
  leaveSignUp,
  RegistrationSuccessfulComponent,
} from './registration-successful/registration-successful.component';
import { WorkerExpectationManagementComponent } from './worker/worker-expectation-management.component';
import { WorkerHoursComponent } from './worker/worker-hours.component';
import { WorkerIntendedStartComponent } from './worker/worker-intended-start.component';
import { WorkerTypeComponent } from './worker/worker-type.component';

const step = (path: string, component: Type<unknown>, title: string): Route => ({
  path,
  component,
  canActivate: [RegisterGuard],
  data: { title: `Sign up | ${title}` },
});

const routes: Routes = [
  step(':type/location', LocationComponent, 'Location'),
  step(':type/details', DetailsComponent, 'Account Details'),
  step(':type/preview', PreviewComponent, 'Review & Confirm Information'),
  {
    ...step(':type/registration-successful', RegistrationSuccessfulComponent, 'Registration Successful'),
    canDeactivate: [leaveSignUp],
  },
  step('consumer/who', ConsumerWhoComponent, 'Who is seeking support?'),
  step('consumer/age', ConsumerAgeComponent, 'Account Holder Age'),
  step('consumer/participant-details', ConsumerParticipantDetailsComponent, 'Support Receiver'),
  step('consumer/support-type', ConsumerSupportTypeComponent, 'Type of support'),
  step('consumer/funding', ConsumerFundingComponent, 'Payment Details'),
  step('consumer/ndis', ConsumerNdisComponent, 'NDIS Funding'),
  step('consumer/services', ConsumerServicesComponent, 'Support Services'),
  step('consumer/hours', ConsumerHoursComponent, 'Support Hours'),
  step('consumer/home-care-package-provider', HomeCarePackageLeadProviderComponent, 'Home Care Package Lead Provider'),
  step('consumer/request-call-from-quillby', RequestCallFromQuillbyComponent, 'Request Call From Quillby'),
  step('consumer/consumer-intended-start', ConsumerIntendedStartComponent, 'Consumer Intended Start'),
  step('worker/worker-hours', WorkerHoursComponent, 'Worker Hours'),
  step('worker/worker-intended-start', WorkerIntendedStartComponent, 'Worker Intended Start'),
  step('worker/worker-expectation-management', WorkerExpectationManagementComponent, 'Worker Expectation Management'),
  step('worker/worker-type', WorkerTypeComponent, 'Support Worker'),
  { path: '**', redirectTo: '/tabs/home' },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class RegisterPageModule {}
