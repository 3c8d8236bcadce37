import { Component, inject, input } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { FlexJobsService } from '../flex-jobs.service';

/** The client books one worker for a Last Minute job. */
@Component({
  selector: 'app-confirm-booking',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    ModalBackComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back /></ion-buttons>
        <ion-title><h1>Last Minute job</h1></ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      @if (name() && jobId() && user_id()) {
        <zelvo-heading heading="h2">Confirm booking with {{ name() }}</zelvo-heading>
        <p>Notify {{ name() }} that you have accepted their offer?</p>
        <p>Other workers who have made offers will be notified that the job is filled.</p>
      }
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons">
          <zelvo-button category="outline" expand="block" (onClick)="close()">Cancel</zelvo-button>
          <zelvo-button expand="block" (onClick)="confirmBooking()">Confirm</zelvo-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: ':host { display: contents; }',
})
export class ConfirmBookingComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly flexJobsService = inject(FlexJobsService);
  private readonly flight = new SingleFlight();

  readonly name = input<string>();
  readonly jobId = input<string>();
  readonly user_id = input<string>();

  protected close(): Promise<boolean> {
    return this.overlays.closeModal();
  }

  protected confirmBooking(): Promise<void> {
    return this.flight.run(async () => {
      const [id, workerId] = [this.jobId(), this.user_id()];
      if (!id || !workerId) return;
      await this.close();
      try {
        const booking = { id, workerId, action: 'accept' } as const;
        const answer = await this.overlays.busy('Loading...', () => this.flexJobsService.flexJobClientAction(booking));
        if (!answer) return;
        const queryParams = { redirectUrl: '/tabs/jobs' };
        await this.navController.navigateForward(['/flex/jobs/booked/consumer', id], { queryParams });
      } catch (failure) {
        await this.overlays.tellFailure(failure, actionFailed);
      }
    });
  }
}
