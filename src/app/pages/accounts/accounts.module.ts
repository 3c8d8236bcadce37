import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
import { AccountsPage } from './accounts.page';
import { ZelvoIdPage } from './zelvo-id/zelvo-id.page';

const routes: Routes = [
  { path: '', component: AccountsPage, canActivate: [userGuard] },
  { path: 'zelvoid', component: ZelvoIdPage, canActivate: [userGuard], data: { title: 'Zelvo Digital Id' } },
  {
    path: 'billingpayment',
    canActivate: [userGuard],
    data: { title: 'Billing and Payment' },
    loadChildren: async () =>
      (await import('../billing-and-payment/billing-and-payment.module')).BillingAndPaymentModule,
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class AccountsPageModule {}
