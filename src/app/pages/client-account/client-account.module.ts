import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
import { ConsumerAccountPage } from './consumer-account.page';

const routes: Routes = [
  { path: '', component: ConsumerAccountPage, canActivate: [userGuard], data: { title: 'Client Account' } },
  {
    path: 'personal-details',
    loadChildren: () => import('./personal-details/personal-details.module').then(m => m.PersonalDetailsPageModule),
  },
  { path: 'contacts', loadChildren: () => import('./contacts/contacts.module').then(m => m.ContactsPageModule) },
  {
    path: 'payment-details',
    loadChildren: () => import('./payment-details/payment-details.module').then(m => m.PaymentDetailsPageModule),
  },
  {
    path: 'supportneeds-details',
    loadChildren: () =>
      import('./supportneeds-details/supportneeds-details.module').then(m => m.SupportNeedsDetailsPageModule),
  },
  { path: 'about', loadChildren: () => import('./about/about.module').then(m => m.AboutPageModule) },
  {
    path: 'household-details',
    loadChildren: () => import('./household-details/household-details.module').then(m => m.HouseholdDetailsPageModule),
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ConsumerAccountPageModule {}
