import type { Type } from '@angular/core';
import type { Route, Routes } from '@angular/router';
import { pause } from '../util/pause';
import { appInitGuard, firstPage, logoutGuard, pageGuard, userGuard } from './guards';

type Load = () => Promise<Type<unknown>> | Type<unknown>;

/** A line is often bad for a moment only. */
const pausesMs = [300, 1000];

async function loadPatiently(load: Load): Promise<Type<unknown>> {
  for (const ms of pausesMs) {
    try {
      return await load();
    } catch {
      await pause(ms);
    }
  }
  return load();
}

const open = (path: string, load: Load, title?: string): Route => ({
  path,
  loadChildren: () => loadPatiently(load),
  canActivate: [pageGuard],
  ...(title ? { data: { title } } : {}),
});

/** For signed-in people only, once the session is known. */
const guarded = (path: string, loadChildren: Load, title?: string): Route => ({
  ...open(path, loadChildren, title),
  canActivate: [pageGuard, userGuard, appInitGuard],
});

const loadScheduling = () => import('@pages/scheduling/scheduling.module').then(m => m.SchedulingModule);

/**
 * Tried from top to bottom. A redirect keeps the rest of the path, and counts only when a screen lies behind it: so
 * `jobs/view/7` passes the redirect of `jobs`.
 */
export const createRoutes = (loadLogin: Load, loadFlex: Load): Routes => [
  open('login', loadLogin, 'Login'),
  { ...open('logout', loadLogin), canActivate: [logoutGuard] },
  guarded('tabs', () => import('@pages/tabs/tabs.module').then(m => m.TabsPageModule), 'Tabs'),
  guarded(
    'onboarding',
    () => import('@pages/onboarding/onboarding.module').then(m => m.OnboardingModule),
    'Account set up',
  ),
  guarded('search', () => import('@pages/search/search.module').then(m => m.SearchPageModule), 'Worker Search'),
  guarded(
    'conversation/:id',
    () => import('@pages/conversation/conversation.module').then(m => m.ConversationPageModule),
    'View Conversation',
  ),
  guarded(
    'availability',
    () => import('@pages/availability/availability.module').then(m => m.AvailabilityPageModule),
    'Manage availability',
  ),
  { path: 'conversations', redirectTo: 'tabs/inbox' },
  { path: 'jobs', redirectTo: 'tabs/jobs' },
  guarded(
    'jobs/view/:id',
    () => import('@pages/jobs/view/regular-job-view.module').then(m => m.RegularJobViewModule),
    'View Job',
  ),
  open('jobs/saved-jobs', () => import('@pages/jobs/saved-jobs/saved-jobs.module').then(m => m.SavedJobsModule)),
  { path: 'agreements', redirectTo: 'tabs/agreements' },
  open('agreement', () => import('@pages/agreements/agreements.module').then(m => m.AgreementsPageModule)),
  { path: 'timesheets', redirectTo: 'tabs/timesheets' },
  guarded(
    'timesheet',
    () => import('@pages/timesheets/timesheets.module').then(m => m.TimesheetsModule),
    'Support hours',
  ),
  guarded('accounts', () => import('@pages/accounts/accounts.module').then(m => m.AccountsPageModule), 'Accounts'),
  guarded(
    'shortlist',
    () => import('@pages/jobs/shortlist/shortlist.module').then(m => m.ShortlistPageModule),
    'Shortlist',
  ),
  guarded('flex', loadFlex, 'Flex'),
  guarded(
    'private-jobs',
    () => import('@pages/private-jobs/private-jobs.module').then(m => m.PrivateJobsModule),
    'Private Jobs',
  ),
  open('register', () => import('@pages/register/register.module').then(m => m.RegisterPageModule), 'Register'),
  {
    ...open(
      'mandatory-phone-verification',
      () =>
        import('@pages/mandatory-phone-verification/mandatory-phone-verification.module').then(
          m => m.MandatoryPhoneVerificationModule,
        ),
      'Mandatory Phone Verification',
    ),
    canActivate: [userGuard],
  },
  guarded(
    'meet-and-greet',
    () => import('@pages/meet-and-greet/meet-and-greet.module').then(m => m.MeetAndGreetModule),
    'Meet And Greet',
  ),
  open('developer-handbook', () =>
    import('@pages/developer-handbook/developer-handbook.module').then(m => m.DeveloperHandbookModule),
  ),
  guarded(
    'feedback/:id',
    () => import('@pages/agreements/feedback/feedback.module').then(m => m.FeedbackModule),
    'Feedback',
  ),
  guarded(
    'client-account',
    () => import('@pages/client-account/client-account.module').then(m => m.ConsumerAccountPageModule),
    'Client Account',
  ),
  guarded('plan-session', loadScheduling, 'Plan Session'),
  guarded('event-list', loadScheduling, 'Session Event List'),
  guarded('post-jobs', () => import('@pages/post-jobs/post-jobs.module').then(m => m.PostJobsModule), 'Post jobs'),
  open('maintenance-downtime', () =>
    import('@pages/maintenance-downtime/maintenance-downtime.module').then(m => m.MaintenanceDowntimePageModule),
  ),
  guarded('educate-support-worker', () =>
    import('@pages/educate-support-worker/educate-support-worker.module').then(m => m.EducateSupportWorkerModule),
  ),
  { path: '', pathMatch: 'full', redirectTo: firstPage },
  { path: '**', redirectTo: 'tabs/home' },
];
