import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { MeetAndGreetConfirmationModalComponent } from './invitation/meet-and-greet-confirmation-modal.component';
import { LearnMorePage } from './learn-more/learn-more.page';
import { MeetAndGreetPage } from './proposal/meet-and-greet.page';
import { ViewMeetAndGreetComponent } from './summary/view-meet-and-greet.component';

const routes: Routes = [
  { path: 'create/:id', component: MeetAndGreetPage, data: { title: 'Create meet and greet' } },
  { path: 'view/:id', component: ViewMeetAndGreetComponent, data: { title: 'View meet and greet' } },
  { path: 'invite/:id', component: MeetAndGreetConfirmationModalComponent, data: { title: 'Invite meet and greet' } },
  { path: 'learn-more/:id', component: LearnMorePage, data: { title: 'Learn More' } },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class MeetAndGreetModule {}
