import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
import { BillingAndPaymentComponent } from './billing-and-payment.component';
import { SuperannuationComponent } from './calculators/superannuation.component';
import { TaxCalculatorComponent } from './calculators/tax-calculator.component';
import { RadezuvUvePage } from './radezuv-uve/radezuv-uve.page';
import { BusinessAccountComponent } from './tax-and-super-sync/landing/business-account.component';

const canActivate = [userGuard];

const routes: Routes = [
  { path: '', component: BillingAndPaymentComponent, canActivate, data: { title: 'Billing and Payment' } },
  { path: 'radezuvUve', component: RadezuvUvePage, canActivate, data: { title: '10-Days Payment' } },
  { path: 'supercalculator', component: SuperannuationComponent, canActivate, data: { title: 'Super Calculator' } },
  { path: 'taxcalculator', component: TaxCalculatorComponent, canActivate, data: { title: 'Tax Calculator' } },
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
