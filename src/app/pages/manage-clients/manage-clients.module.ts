import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
import { AppliedJobsComponent } from './applied-jobs.component';
import { ManageClientsPage } from './manage-clients.page';
import { SharedJobsComponent } from './shared-jobs.component';
import { ViewFilteredRequestsComponent } from './view-filtered-requests.component';

const routes: Routes = [
  { path: '', component: ManageClientsPage, canActivate: [userGuard] },
  { path: 'applied-jobs', component: AppliedJobsComponent },
  { path: 'shared-jobs', component: SharedJobsComponent },
  { path: 'view-filtered-requests', component: ViewFilteredRequestsComponent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ManageClientsModule {}
