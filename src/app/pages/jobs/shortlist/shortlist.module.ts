/*
 * Routes the module's root address to `ShortlistPage`, which loads together with this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { ShortlistPage } from './shortlist.page';

const routes: Routes = [{ path: '', component: ShortlistPage }];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ShortlistPageModule {}
