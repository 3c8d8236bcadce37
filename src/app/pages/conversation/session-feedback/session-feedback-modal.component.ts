/*
 * Takes a written comment on a session in a form with one field and hands it back as the modal's
 * result. The field starts with the text that could not be sent before, if there is one. Sharing
 * marks the form as submitted and closes the modal with the text only if it is valid, while Cancel
 * closes it without a value. Errors stay hidden until the first attempt to share and follow the
 * typing from then on.
 */
import { Component, input, type OnInit, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';

/**
 * Both limits are allowed themselves: 25 and 500 characters pass, 24 and 501 don't. Spaces count
 * as well.
 */
const [shortest, longest] = [25, 500];

/** A person writes to the other how a session went. The text is the modal's result. */
@Component({
  selector: 'app-session-feedback-modal',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    InputComponent,
    IonIcon,
    IonTextarea,
    ReactiveFormsModule,
  ],
  template: `
    <app-dialog-frame isEdgeToEdge wayOut="none">
      <zelvo-heading class="ion-margin" heading="h2" color="purple-500"
        >Share feedback with {{ firstName() }}</zelvo-heading
      >
      <p class="column">What went well, and what can improve for future sessions?</p>
      <form [formGroup]="form">
        <zelvo-input label="Your feedback" isRequired [hasError]="isSubmitted() && !!error()">
          <ion-textarea autocapitalize="sentences" formControlName="feedback" [rows]="10" />
          <p class="misc counter">{{ feedback()?.length ?? 0 }}/{{ messageMaxLengthLimit }}</p>
          <p class="warn">{{ error() }}</p>
        </zelvo-input>
      </form>
      <p class="column note">
        <ion-icon name="zv-info-line" aria-hidden="true" />Your feedback is shared in the conversation.
      </p>
      <div class="buttons">
        <zelvo-button expand="block" (onClick)="share()">Share</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Cancel</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    .column {
      margin-inline: var(--ion-margin);
    }
    .note {
      display: flex;
      gap: 0.5rem;
    }
    ion-icon {
      flex: none;
      width: 1.25rem;
      height: 1lh;
      color: var(--zv-purple-400);
    }
  `,
})
export class SessionFeedbackModalComponent implements OnInit {
  /** With the text. */
  readonly closeModal = injectCloseOwnModal<string>();

  readonly firstName = input<string>();
  /** What was written before, and could not be sent. */
  readonly unsent = input('');

  protected readonly messageMaxLengthLimit = longest;
  protected readonly isSubmitted = signal(false);
  /**
   * The rules complement each other. minLength lets an empty text pass, so required must catch it,
   * and the pattern asks for at least one character that is not white space. The text area itself
   * sets no limit, so a text that is too long can be typed and is then reported.
   */
  protected readonly form = new FormGroup({
    feedback: new FormControl('', {
      nonNullable: true,
      validators: [
        Validators.required,
        Validators.pattern(/\S/),
        Validators.minLength(shortest),
        Validators.maxLength(longest),
      ],
    }),
  });
  /**
   * Its value is of no interest. error() reads it so that the message is worked out again after
   * each event of the field, as form controls are not signals.
   */
  private readonly changes = toSignal(this.form.controls.feedback.events);
  /**
   * Undefined until the field first emits, which is why the counter falls back to 0.
   */
  protected readonly feedback = toSignal(this.form.controls.feedback.valueChanges);

  ngOnInit(): void {
    this.form.markAsDirty(); // what was written before was typed as well
    // Inputs have no value yet in the constructor, so the text can be taken over here at the
    // earliest.
    this.form.setValue({ feedback: this.unsent() });
  }

  protected error(): string {
    this.changes();
    const { feedback } = this.form.controls;
    // Asked first, because three spaces break both the pattern and the minimum length, and should
    // read as missing, not as short.
    if (feedback.hasError('required') || feedback.hasError('pattern')) return 'Please enter feedback';
    if (feedback.hasError('minlength')) return 'Your feedback is too short';
    return feedback.hasError('maxlength') ? 'Your feedback is too long' : '';
  }

  protected async share(): Promise<void> {
    this.isSubmitted.set(true);
    const { feedback } = this.form.controls;
    feedback.markAsTouched();
    // An invalid text leaves the modal open with its error showing. A valid one is passed on as
    // typed, without trimming.
    if (this.form.valid) await this.closeModal(feedback.value);
  }
}
