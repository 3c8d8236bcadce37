import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { QuietPage } from '@shared/quiet-page/quiet.page';

const quiet = (path: string, title: string) => ({
  path,
  children: [{ path: '**', component: QuietPage, data: { title } }],
});

const routes: Routes = [
  { path: '', component: QuietPage },
  {
    path: 'personal-details',
    loadChildren: () => import('./personal-details/personal-details.module').then(m => m.PersonalDetailsPageModule),
  },
  { path: 'contacts', loadChildren: () => import('./contacts/contacts.module').then(m => m.ContactsPageModule) },
  quiet('payment-details', 'Payment details'),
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
