import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { AddContactComponent } from './add-contact.component';
import { ContactsPage } from './contacts.page';

const routes: Routes = [
  { path: '', component: ContactsPage },
  { path: 'add-contact', component: AddContactComponent },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ContactsPageModule {}
