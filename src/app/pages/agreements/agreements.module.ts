import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
import { QuietPage } from '@shared/quiet-page/quiet.page';
import { AgreementsPage } from './agreements.page';

const routes: Routes = [
  { path: '', component: AgreementsPage, canActivate: [userGuard] },
  { path: 'view/:id', component: QuietPage },
  { path: 'create/:conversationId', component: QuietPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class AgreementsPageModule {}
