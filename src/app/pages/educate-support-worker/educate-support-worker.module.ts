import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { Step1Component } from './steps/step1.component';
import { Step2Component } from './steps/step2.component';
import { Step3Component } from './steps/step3.component';
import { Step4Component } from './steps/step4.component';
import { Step5Component } from './steps/step5.component';
import { Step6Component } from './steps/step6.component';
import { Step7Component } from './steps/step7.component';
import { TaskCompletedComponent } from './task-completed.component';

const routes: Routes = [
  {
    path: ':type',
    children: [
      { path: '', pathMatch: 'full', redirectTo: '/not-found' },
      { path: 'step1', component: Step1Component },
      { path: 'step2', component: Step2Component },
      { path: 'step3', component: Step3Component },
      { path: 'step4', component: Step4Component },
      { path: 'step5', component: Step5Component },
      { path: 'step6', component: Step6Component },
      { path: 'step7', component: Step7Component },
      { path: 'task-completed', component: TaskCompletedComponent },
    ],
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class EducateSupportWorkerModule {}
