import { Component, inject } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { LastMinuteJobsComponent } from './last-minute-jobs.component';
import { OneOffJobsComponent } from './one-off-jobs.component';

/** What a worker can do in the time of a cancelled session. */
@Component({
  selector: 'app-recommended-jobs-modal',
  imports: [
    BannerComponent,
    ButtonComponent,
    HeadingComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    LastMinuteJobsComponent,
    OneOffJobsComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="end">
          <ion-button (click)="closeModal()"
            ><ion-icon slot="icon-only" name="zv-close" aria-label="close"
          /></ion-button>
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <zelvo-heading heading="h2" color="purple-500">Recommended replacement jobs</zelvo-heading>
      <app-last-minute-jobs (close)="closeModal()" />
      <hr />
      <app-one-off-jobs (close)="closeModal()" />
      <hr />
      <zelvo-banner category="headed-callout" color="lilac-50" heading="Haven't found what you are looking for?">
        <zelvo-button class="controls" category="outline" (onClick)="viewAllJobs()">View all jobs</zelvo-button>
      </zelvo-banner>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <zelvo-button expand="block" size="large" (onClick)="closeModal()">Close</zelvo-button>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    hr {
      margin-block: 1.5rem;
      border-top: 1px solid var(--zv-grey-100);
    }
    zelvo-banner {
      margin-inline: 0;
    }
  `,
})
export class RecommendedJobsModalComponent {
  protected readonly closeModal = injectCloseOwnModal();
  private readonly navController = inject(NavController);

  protected async viewAllJobs(): Promise<void> {
    await this.navController.navigateForward('/jobs/carer');
    await this.closeModal();
  }
}
