import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { ExpressPayPage } from './express-pay/express-pay.page';
import { ShiftNoteViewPage } from './shift-notes/shift-note-view.page';
import { TimesheetsViewPage } from './view/timesheets-view.page';

const routes: Routes = [
  { path: 'shift-notes/view/:id', component: ShiftNoteViewPage },
  { path: 'view/:id', component: TimesheetsViewPage },
  { path: 'express-pay', component: ExpressPayPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class TimesheetsModule {}
