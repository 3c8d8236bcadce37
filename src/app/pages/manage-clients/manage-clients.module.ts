import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { QuietPage } from '@shared/quiet-page/quiet.page';

const routes: Routes = [
  { path: '', component: QuietPage },
  { path: 'applied-jobs', component: QuietPage },
  { path: 'shared-jobs', component: QuietPage },
  { path: 'view-filtered-requests', component: QuietPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ManageClientsModule {}
