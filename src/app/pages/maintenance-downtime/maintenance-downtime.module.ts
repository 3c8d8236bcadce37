import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { MaintenanceDowntimePage } from './maintenance-downtime.page';

const routes: Routes = [{ path: '', component: MaintenanceDowntimePage }];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class MaintenanceDowntimePageModule {}
