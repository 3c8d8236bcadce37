import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { QuietPage } from '@shared/quiet-page/quiet.page';

const routes: Routes = [
  { path: '', component: QuietPage },
  { path: 'carer', component: QuietPage },
  { path: 'consumer', component: QuietPage },
  { path: 'consumer/job-posted/:jobId', component: QuietPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class JobsPageModule {}
