import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { SoftBanGuard } from '@core/soft-ban/soft-ban.guard';
import { QuietPage } from '@shared/quiet-page/quiet.page';

const routes: Routes = [
  { path: '', component: QuietPage, canActivate: [SoftBanGuard], data: { softBanShowModalOnce: true } },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class HomePageModule {}
