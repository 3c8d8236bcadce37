import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CreateJobButtonComponent } from '../pieces/create-job-button.component';
import { FlexJobInfoSummaryComponent } from './flex-job-info-summary.component';

/** What a client reads before the form. */
@Component({
  selector: 'app-flex-job-info',
  imports: [
    CreateJobButtonComponent,
    FlexJobInfoSummaryComponent,
    IonBackButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"
          ><ion-back-button defaultHref="tabs/jobs" icon="zv-arrow-ios-backward" text=""
        /></ion-buttons>
        <ion-title><h1>Create a Last Minute Job</h1></ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding"><app-flex-job-info-summary /></ion-content>
    <ion-footer>
      <ion-toolbar
        ><div class="buttons"><app-create-job-button [queryParams]="queryParams" /></div
      ></ion-toolbar>
    </ion-footer>
  `,
  styles: 'app-create-job-button { flex: 1; }',
})
export class FlexJobInfoPage {
  protected readonly queryParams = inject(ActivatedRoute).snapshot.queryParams;
}
