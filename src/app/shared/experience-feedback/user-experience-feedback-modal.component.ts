/*
 * Asks a yes-or-no question and takes one of two paths. A yes is recorded here as a positive
 * answer, then the store prompt is requested if that worked, and the modal closes. A no records
 * nothing here: the modal closes and the improvement modal opens, which records the negative
 * answer itself. Both paths share one SingleFlight, so the two buttons do not run side by side.
 */
import { Component, inject } from '@angular/core';
import { Phone } from '@core/device/phone';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '../button/button.component';
import { ExperienceAnswersService, MobileRatingPromptResponse } from './experience-answers.service';
import { ExperienceFrameComponent } from './experience-frame.component';
import { UserExperienceImprovementFeedbackModalComponent } from './user-experience-improvement-feedback-modal.component';

/** Asks whether people like the app. Who does may rate it in the store; who doesn't is asked what to improve. */
@Component({
  selector: 'app-user-experience-feedback-modal',
  imports: [ButtonComponent, ExperienceFrameComponent],
  template: `
    <app-experience-frame heading="How are we doing?">
      <p>Are you enjoying your experience on the Zelvo app?</p>
      <zelvo-button expand="block" icon="zv-thumb-like" (onClick)="acceptPraise()">Yes</zelvo-button>
      <zelvo-button expand="block" category="outline" icon="zv-thumb-dislike" (onClick)="askForMore()">No</zelvo-button>
    </app-experience-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class UserExperienceFeedbackModalComponent {
  private readonly answers = inject(ExperienceAnswersService);
  private readonly overlays = inject(OverlaysService);
  private readonly phone = inject(Phone);
  private readonly closeModal = injectCloseOwnModal();
  private readonly answering = new SingleFlight();

  protected acceptPraise(): Promise<void> {
    return this.answering.run(async () => {
      // When recording gives a falsy result, the prompt is skipped and the modal closes all the
      // same. The prompt is not awaited, so closing does not wait for the store.
      if (await this.answers.record(MobileRatingPromptResponse.POSITIVE)) {
        this.phone.askForReview().catch(() => {}); // whether the store shows its prompt is the store's affair
      }
      await this.closeModal();
    });
  }

  protected askForMore(): Promise<void> {
    return this.answering.run(async () => {
      // This modal goes first, so that the next one does not open on top of it.
      await this.closeModal();
      await this.overlays.modal({ component: UserExperienceImprovementFeedbackModalComponent });
    });
  }
}
