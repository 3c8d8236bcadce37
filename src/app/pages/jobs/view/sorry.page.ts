import { Component, inject } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

/** In place of a job that nobody has checked yet. The way back must not lead to that job, which would lead here again. */
@Component({
  selector: 'app-sorry-page',
  imports: [PageHeaderComponent, ButtonComponent, CleanSlateComponent, HeadingComponent, IonContent],
  template: `
    <app-page-header title="Job Unavailable" [leave]="leave" />
    <ion-content>
      <zelvo-clean-slate [isHeading]="false">
        <img alt="" [src]="picture" />
        <zelvo-heading class="text-center" heading="h2" headingStyle="h3"
          >Sorry, this job is currently unavailable. Please try again later</zelvo-heading
        >
        <zelvo-button (onClick)="leave()">Search for jobs</zelvo-button>
      </zelvo-clean-slate>
    </ion-content>
  `,
  styles: `
    img {
      width: min(100%, 16rem);
      margin: 0 auto;
    }
  `,
})
export class SorryPage {
  private readonly navController = inject(NavController);
  private readonly platformBackButtonService = inject(PlatformBackButtonService);

  protected readonly picture = brandImage('person-sitting.svg');
  protected readonly forcedDoubleBack = '/jobs/carer';

  protected readonly leave = () => this.navController.navigateBack(this.forcedDoubleBack);

  ionViewDidEnter(): void {
    this.platformBackButtonService.addForcedRedirection(this.forcedDoubleBack);
  }

  ionViewWillLeave(): void {
    this.platformBackButtonService.removeForcedRedirection();
  }
}
