import { Component, inject } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { BasePage } from '@core/overlays/base-page';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';

/** In place of a job that nobody has checked yet. The way back must not lead to that job, which would lead here again. */
@Component({
  selector: 'app-sorry-page',
  imports: [
    CleanSlateComponent,
    HeadingComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          <ion-button aria-label="back" (click)="goBack()"
            ><ion-icon slot="icon-only" name="zv-arrow-ios-backward" aria-hidden="true"
          /></ion-button>
        </ion-buttons>
        <ion-title>Job Unavailable</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <zelvo-clean-slate [isHeading]="false">
        <img alt="" aria-hidden="true" [src]="picture" />
        <zelvo-heading class="text-center" heading="h1" headingStyle="h3"
          >Sorry, this job is currently unavailable. Please try again later</zelvo-heading
        >
      </zelvo-clean-slate>
    </ion-content>
  `,
  styles: `
    img {
      width: min(100%, 16rem);
      margin: 0 auto 1.5rem;
    }
  `,
})
export class SorryPage extends BasePage {
  private readonly navController = inject(NavController);
  private readonly platformBackButtonService = inject(PlatformBackButtonService);

  protected readonly forcedDoubleBack = '/jobs/carer';
  protected readonly picture = brandImage('person-sitting.svg');

  constructor() {
    super('SorryPage');
  }

  ionViewDidEnter(): void {
    this.platformBackButtonService.addForcedRedirection(this.forcedDoubleBack);
  }

  ionViewWillLeave(): void {
    this.platformBackButtonService.removeForcedRedirection();
  }

  protected goBack(): void {
    void this.navController.navigateBack(this.forcedDoubleBack);
  }
}
