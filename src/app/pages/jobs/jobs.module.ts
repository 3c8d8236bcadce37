import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { SoftBanGuard } from '@core/soft-ban/soft-ban.guard';
import { QuietPage } from '@shared/quiet-page/quiet.page';

const routes: Routes = [
  { path: '', component: QuietPage },
  { path: 'carer', component: QuietPage, canActivate: [SoftBanGuard] },
  { path: 'consumer', component: QuietPage, canActivate: [SoftBanGuard] },
  { path: 'consumer/job-posted/:jobId', component: QuietPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class JobsPageModule {}
