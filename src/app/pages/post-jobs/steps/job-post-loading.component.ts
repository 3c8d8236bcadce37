import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSpinner } from '@ionic/angular/ion-spinner';

/** Stands while a job that the back end has begun opens. */
@Component({
  selector: 'app-job-post-loading',
  imports: [IonContent, IonSpinner],
  template: `
    <ion-content>
      <div role="status"><ion-spinner color="primary" aria-hidden="true" /> Loading...</div>
    </ion-content>
  `,
  styles: `
    div {
      display: flex;
      gap: 0.75rem;
      align-items: center;
      justify-content: center;
      height: 100%;
    }
  `,
})
export class JobPostLoadingComponent {}
