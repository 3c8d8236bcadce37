/*
 * Routes the module's root address to `SavedJobsPage`, behind `userGuard`; the page loads together
 * with this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
import { SavedJobsPage } from './saved-jobs.page';

const routes: Routes = [{ path: '', component: SavedJobsPage, canActivate: [userGuard] }];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class SavedJobsModule {}
