import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { FeedbackComponent } from './feedback.component';

const routes: Routes = [{ path: '', component: FeedbackComponent }];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class FeedbackModule {}
