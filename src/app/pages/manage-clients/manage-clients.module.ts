import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
import { QuietPage } from '@shared/quiet-page/quiet.page';
import { ManageClientsPage } from './manage-clients.page';

const routes: Routes = [
  { path: '', component: ManageClientsPage, canActivate: [userGuard] },
  { path: 'applied-jobs', component: QuietPage },
  { path: 'shared-jobs', component: QuietPage },
  { path: 'view-filtered-requests', component: QuietPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ManageClientsModule {}
