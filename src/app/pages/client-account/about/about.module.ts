import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { AboutComponent } from './about.component';
import { CulturalBackgroundComponent } from './cultural-background.component';
import { InterestHobbiesComponent } from './interest-hobbies.component';
import { LanguagesComponent } from './languages.component';
import { SupportInformationComponent } from './support-information.component';

const routes: Routes = [
  { path: '', component: AboutComponent },
  { path: 'support-information', component: SupportInformationComponent },
  { path: 'interest-hobbies', component: InterestHobbiesComponent },
  { path: 'langauges', component: LanguagesComponent },
  { path: 'cultural-background', component: CulturalBackgroundComponent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class AboutPageModule {}
