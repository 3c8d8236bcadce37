import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
import { QuietPage } from '@shared/quiet-page/quiet.page';
import { ManageWorkersPage } from './manage-workers.page';

const routes: Routes = [
  { path: '', component: ManageWorkersPage, canActivate: [userGuard] },
  { path: 'shared-with-workers', component: QuietPage },
  { path: 'workers-application', component: QuietPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ManageWorkersModule {}
