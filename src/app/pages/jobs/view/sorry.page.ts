import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

/** In place of a job that nobody has checked yet. The way back must not lead to that job, which would lead here again. */
@Component({
  selector: 'app-sorry-page',
  imports: [PageHeaderComponent, ButtonComponent, CleanSlateComponent, IonContent],
  template: `
    <app-page-header title="Job Unavailable" [leave]="leave" />
    <ion-content>
      <zelvo-clean-slate
        cHeading="Sorry, this job is currently unavailable. Please try again later"
        notFoundImage="person-sitting"
      >
        <zelvo-button expand="block" (onClick)="leave()">Search for jobs</zelvo-button>
      </zelvo-clean-slate>
    </ion-content>
  `,
})
export class SorryPage {
  private readonly navController = inject(NavController);
  private readonly platformBackButtonService = inject(PlatformBackButtonService);

  protected readonly forcedDoubleBack = '/jobs/carer';

  protected readonly leave = () => this.navController.navigateBack(this.forcedDoubleBack);

  ionViewDidEnter(): void {
    this.platformBackButtonService.addForcedRedirection(this.forcedDoubleBack);
  }

  ionViewWillLeave(): void {
    this.platformBackButtonService.removeForcedRedirection();
  }
}
