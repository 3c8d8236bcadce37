import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { QuietPage } from '@shared/quiet-page/quiet.page';

const quiet = (path: string, title: string) => ({
  path,
  children: [{ path: '**', component: QuietPage, data: { title } }],
});

const routes: Routes = [
  { path: '', component: QuietPage },
  quiet('personal-details', 'Personal details'),
  quiet('contacts', 'My contacts'),
  quiet('payment-details', 'Payment details'),
  quiet('supportneeds-details', 'Support needs'),
  quiet('about', 'About'),
  quiet('household-details', 'Household Details'),
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ConsumerAccountPageModule {}
