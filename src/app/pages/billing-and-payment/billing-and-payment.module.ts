import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
import { QuietPage } from '@shared/quiet-page/quiet.page';
import { BillingAndPaymentComponent } from './billing-and-payment.component';
import { BusinessAccountComponent } from './tax-and-super-sync/landing/business-account.component';

const canActivate = [userGuard];

const routes: Routes = [
  { path: '', component: BillingAndPaymentComponent, canActivate, data: { title: 'Billing and Payment' } },
  { path: 'radezuvUve', component: QuietPage, canActivate, data: { title: '10-Days Payment' } },
  { path: 'supercalculator', component: QuietPage, canActivate, data: { title: 'Super Calculator' } },
  { path: 'taxcalculator', component: QuietPage, canActivate, data: { title: 'Tax Calculator' } },
  {
    path: 'tax-and-super-sync',
    canActivate,
    data: { title: 'Tax & super sync' },
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'landing' },
      { path: 'landing', component: BusinessAccountComponent, canActivate },
    ],
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class BillingAndPaymentModule {}
