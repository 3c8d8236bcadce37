/*
 * Registers the inbox page at the empty path below the route using this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { InboxPage } from './inbox.page';

const routes: Routes = [{ path: '', component: InboxPage }];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class InboxPageModule {}
