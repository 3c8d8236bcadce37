/*
 * Collects a text on what to improve and records a negative answer. Submitting sends the text,
 * dismissing sends the answer alone, and both then set `hasAnswered`. When the component is
 * destroyed without that flag, the constructor's handler records the answer in the background,
 * unless the session has changed meanwhile. Both actions share one SingleFlight.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { ButtonComponent } from '../button/button.component';
import { InputComponent } from '../input/input.component';
import { ExperienceAnswersService, MobileRatingPromptResponse } from './experience-answers.service';
import { ExperienceFrameComponent } from './experience-frame.component';
import { UserExperienceConfirmationModalComponent } from './user-experience-confirmation-modal.component';

/** Asks who doesn't like the app what to improve. However it is left, the answer counts as negative. */
@Component({
  selector: 'app-user-experience-improvement-feedback-modal',
  imports: [ButtonComponent, ExperienceFrameComponent, InputComponent, IonTextarea, ReactiveFormsModule],
  templateUrl: './user-experience-improvement-feedback-modal.component.html',
  styleUrl: './user-experience-improvement-feedback-modal.component.scss',
})
export class UserExperienceImprovementFeedbackModalComponent {
  private readonly answers = inject(ExperienceAnswersService);
  private readonly dialogs = inject(ModalDialogService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly sending = new SingleFlight();

  readonly messageMaxLengthLimit = 1500;
  protected readonly form = inject(FormBuilder).nonNullable.group({
    message: ['', [Validators.required, Validators.minLength(25), Validators.maxLength(this.messageMaxLengthLimit)]],
  });
  protected readonly isSubmitted = signal(false);
  private readonly events = toSignal(this.form.controls.message.events);
  /**
   * A form control is no signal, so reading `events()` is what makes this run again on each event
   * of the control. The two flags are not both true: Angular's minLength passes an empty text,
   * which only `required` reports.
   */
  protected readonly message = computed(() => {
    this.events();
    const { value, errors } = this.form.controls.message;
    return { length: value.length, isMissing: !!errors?.['required'], isTooShort: !!errors?.['minlength'] };
  });

  /** By one of the buttons; without them, leaving is the answer. */
  private hasAnswered = false;

  constructor() {
    const auth = inject(AuthService);
    // Kept for comparison at destruction: opened under 4 and destroyed under 5, the form records
    // nothing.
    const session = auth.sessionNumber;
    inject(DestroyRef).onDestroy(() => {
      // A sign-out closes the form, too: that is no answer, and nobody is there to give it.
      if (this.hasAnswered || session !== auth.sessionNumber) return;
      void this.answers.recordInBackground(MobileRatingPromptResponse.NEGATIVE);
    });
  }

  protected submit(): Promise<void> {
    return this.sending.run(async () => {
      const { message } = this.form.controls;
      const text = message.value.trim();
      this.isSubmitted.set(true);
      if (!text) message.setErrors({ required: true });
      // An invalid form is not sent. If recording gives a falsy result, the form stays open with
      // its text and the flag stays unset, so leaving later still counts as an answer.
      if (this.form.invalid || !(await this.answers.record(MobileRatingPromptResponse.NEGATIVE, text))) return;
      // Set before closing, because closing destroys the form and its handler would otherwise
      // record a second answer.
      this.hasAnswered = true;
      await this.closeModal();
      this.dialogs.addDialogToQueue({ component: UserExperienceConfirmationModalComponent });
    });
  }

  protected dismiss(): Promise<void> {
    return this.sending.run(async () => {
      // The result is not looked at: the form closes even when it is false.
      await this.answers.record(MobileRatingPromptResponse.NEGATIVE);
      this.hasAnswered = true;
      await this.closeModal();
    });
  }
}
