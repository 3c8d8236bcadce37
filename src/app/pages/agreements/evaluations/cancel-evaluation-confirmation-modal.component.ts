import { Component, inject, input } from '@angular/core';
import { AssessmentService } from '@domains/assessments/assessment.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** Nothing when the client goes on with the evaluation. */
export interface LaterAnswer {
  doItLater?: true;
  optout?: true;
}

/** Lets a client put an evaluation off, or have no more of them. */
@Component({
  selector: 'app-cancel-evaluation-confirmation-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame>
      <zelvo-heading heading="h1" headingStyle="h2" color="purple-500">Evaluate later?</zelvo-heading>
      <p>You can evaluate {{ workerName() || 'your worker' }} later from your dashboard.</p>
      <p>Your anonymous input helps your support worker using Zelvo improve their services and reliability.</p>
      <p>You can also opt-out of regular evaluations.</p>
      <div class="buttons">
        <zelvo-button class="whole-line" expand="block" (onClick)="closeModal({ doItLater: true })"
          >Do it later</zelvo-button
        >
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Back</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="optOut()">Opt-out</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
})
export class CancelEvaluationConfirmationModalComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly assessmentService = inject(AssessmentService);
  private readonly flight = new SingleFlight();
  readonly closeModal = injectCloseOwnModal<LaterAnswer>();

  readonly workerName = input('');

  protected optOut(): Promise<void> {
    return this.flight.run(async () => {
      try {
        await this.overlays.busy('Loading...', () => this.assessmentService.optOutReliabilityFeedback());
      } catch (failure) {
        return this.overlays.tellFailure(failure, actionFailed);
      }
      await this.overlays.alert(notice('Success', 'You’ve opted out of regular evaluations.'));
      await this.closeModal({ optout: true });
    });
  }
}
