import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { AccountHolderRemovedComponent } from './account-holder-removed.component';
import { BehaviourSupportPlanComponent } from './behaviour-support-plan.component';
import { PersonManagingAccountComponent } from './person-managing-account.component';
import { PersonReceivingSupportComponent } from './person-receiving-support.component';
import { PersonalDetailsPage } from './personal-details.page';
import { RestrictivePracticesComponent } from './restrictive-practices.component';
import { SupportTakePlaceComponent } from './support-take-place.component';

const routes: Routes = [
  { path: '', component: PersonalDetailsPage },
  { path: 'person-receiving-support', component: PersonReceivingSupportComponent },
  { path: 'support-take-place', component: SupportTakePlaceComponent },
  { path: 'behaviour-support-plan', component: BehaviourSupportPlanComponent },
  { path: 'person-managing-account', component: PersonManagingAccountComponent },
  { path: 'restrictive-practices', component: RestrictivePracticesComponent },
  { path: 'account-holder-removed', component: AccountHolderRemovedComponent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class PersonalDetailsPageModule {}
