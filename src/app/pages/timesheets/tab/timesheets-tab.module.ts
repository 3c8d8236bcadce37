import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { TimesheetsPage } from './timesheets.page';
import { TimesheetsTabResolver } from './timesheets-tab.resolver';

const routes: Routes = [{ path: '', component: TimesheetsPage, resolve: { timesheetDetail: TimesheetsTabResolver } }];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class TimesheetsTabModule {}
