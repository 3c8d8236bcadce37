import { Component, inject, input } from '@angular/core';
import { AssessmentService } from '@core/agreements/assessment.service';
import { BasePage } from '@core/overlays/base-page';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';

/** Nothing when the client goes on with the evaluation. */
export interface LaterAnswer {
  doItLater?: true;
  optout?: true;
}

/** Lets a client put an evaluation off, or have no more of them. */
@Component({
  selector: 'app-cancel-evaluation-confirmation-modal',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ModalBackComponent,
  ],
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar>
        <ion-buttons slot="end"><app-modal-back icon="zv-close" ariaLabel="close" /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <zelvo-heading heading="h1" headingStyle="h2" color="purple-500">Evaluate later?</zelvo-heading>
      <p>You can evaluate {{ workerName() || 'your worker' }} later from your dashboard.</p>
      <p>Your anonymous input helps your support worker using Zelvo improve their services and reliability.</p>
      <p>You can also opt-out of regular evaluations.</p>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons even">
          <zelvo-button category="outline" expand="block" (onClick)="dismiss()">Back</zelvo-button>
          <zelvo-button category="outline" expand="block" (onClick)="optOut()">Opt-out</zelvo-button>
          <zelvo-button class="whole-line" expand="block" (onClick)="dismiss({ doItLater: true })"
            >Do it later</zelvo-button
          >
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
})
export class CancelEvaluationConfirmationModalComponent extends BasePage {
  private readonly assessmentService = inject(AssessmentService);
  private readonly flight = new SingleFlight();

  readonly workerName = input('');

  constructor() {
    super('CancelEvaluationConfirmationModalComponent');
  }

  protected dismiss(answer?: LaterAnswer): Promise<boolean> {
    return this.closeModal(answer);
  }

  protected optOut(): Promise<void> {
    return this.flight.run(async () => {
      try {
        await this.overlays.busy('Loading...', () => this.assessmentService.optOutReliabilityFeedback());
      } catch (failure) {
        return this.overlays.tellFailure(failure, actionFailed);
      }
      await this.showOkAlert('You’ve opted out of regular evaluations.');
      await this.dismiss({ optout: true });
    });
  }
}
