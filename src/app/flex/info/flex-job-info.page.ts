import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { CreateJobButtonComponent } from '../pieces/create-job-button.component';
import { FlexJobInfoSummaryComponent } from './flex-job-info-summary.component';

/** What a client reads before the form. */
@Component({
  selector: 'app-flex-job-info',
  imports: [
    CreateJobButtonComponent,
    FlexJobInfoSummaryComponent,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
  ],
  template: `
    <app-page-header title="Create a Last Minute Job" backTo="tabs/jobs" />
    <ion-content class="ion-padding"><app-flex-job-info-summary /></ion-content>
    <ion-footer>
      <ion-toolbar
        ><div class="buttons"><app-create-job-button [queryParams]="queryParams" /></div
      ></ion-toolbar>
    </ion-footer>
  `,
})
export class FlexJobInfoPage {
  protected readonly queryParams = inject(ActivatedRoute).snapshot.queryParams;
}
