import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
import { ManageWorkersPage } from './manage-workers.page';
import { SharedWithWorkersComponent } from './shared-with-workers.component';
import { WorkersApplicationComponent } from './workers-application.component';

const routes: Routes = [
  { path: '', component: ManageWorkersPage, canActivate: [userGuard] },
  { path: 'workers-application', component: WorkersApplicationComponent },
  { path: 'shared-with-workers', component: SharedWithWorkersComponent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ManageWorkersModule {}
