import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EmergencyResponseComponent } from './emergency-response.component';
import { HouseholdDetailsPage } from './household-details.page';
import { HouseholdInfoComponent } from './household-info.component';
import { PetsComponent } from './pets.component';

const routes: Routes = [
  { path: '', component: HouseholdDetailsPage },
  { path: 'household-information', component: HouseholdInfoComponent },
  { path: 'emergency-response', component: EmergencyResponseComponent },
  { path: 'pets', component: PetsComponent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class HouseholdDetailsPageModule {}
