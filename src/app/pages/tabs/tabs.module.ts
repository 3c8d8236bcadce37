import { NgModule, type Type } from '@angular/core';
import { type Route, RouterModule, type Routes } from '@angular/router';
import { userGuard } from '@core/routes/guards';
// eslint-disable-next-line app/feature-imports -- the first tab comes with the bar: asked for by it, it would come later
import { HomePageModule } from '../home/home.module';
import { TabsPage } from './tabs.page';

const tab = (path: string, title: string, loadChildren: () => Promise<Type<unknown>> | Type<unknown>): Route => ({
  path,
  data: { title },
  canActivate: [userGuard],
  loadChildren,
});

const routes: Routes = [
  {
    path: '',
    component: TabsPage,
    children: [
      tab('home', 'Home', () => HomePageModule),
      tab('jobs', 'Jobs', () => import('../jobs/jobs.module').then(m => m.JobsPageModule)),
      tab('inbox', 'Inbox', () => import('../inbox/inbox.module').then(m => m.InboxPageModule)),
      tab('agreements', 'Agreements', () =>
        import('../agreements/agreements.module').then(m => m.AgreementsPageModule),
      ),
      tab('manage-clients', 'Manage clients', () =>
        import('../manage-clients/manage-clients.module').then(m => m.ManageClientsModule),
      ),
      tab('manage-workers', 'Manage workers', () =>
        import('../manage-workers/manage-workers.module').then(m => m.ManageWorkersModule),
      ),
      tab('timesheets', 'Support hours', () =>
        import('../timesheets/tab/timesheets-tab.module').then(m => m.TimesheetsTabModule),
      ),
      { path: '', pathMatch: 'full', redirectTo: '/tabs/home' },
    ],
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class TabsPageModule {}
