import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { QuietPage } from '@shared/quiet-page/quiet.page';

const routes: Routes = [
  { path: '', component: QuietPage },
  { path: '**', component: QuietPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ConsumerAccountPageModule {}
