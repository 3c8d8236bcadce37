import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { DocumentsComponent } from './documents.component';
import { HowToSupportComponent } from './how-to-support.component';
import { MedicationComponent } from './medication.component';
import { SupportNeedsComponent } from './support-needs.component';
import { SupportNeedsDetailsPage } from './supportneeds-details.page';

const routes: Routes = [
  { path: '', component: SupportNeedsDetailsPage },
  { path: 'support-needs', component: SupportNeedsComponent },
  { path: 'how-to-support', component: HowToSupportComponent },
  { path: 'medication', component: MedicationComponent },
  { path: 'documents', component: DocumentsComponent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class SupportNeedsDetailsPageModule {}
