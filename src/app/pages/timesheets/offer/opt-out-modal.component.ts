import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { toSignal } from '@angular/core/rxjs-interop';
import { BasePage } from '@core/overlays/base-page';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { requireCheckboxesToBeChecked } from '@shared/validators/require-checkboxes-to-be-checked.validator';

/** By the name of each reason, empty or with the worker's words. */
export type OptOutReasons = Record<string, string>;

const reasons = [
  { name: 'i_dont_have_time', label: "I don't have time." },
  { name: 'im_usually_paid_within_10_days_already', label: "I'm usually paid within 10 days." },
  { name: 'i_dont_understand_the_offer', label: "I don't understand it." },
  { name: 'other', label: 'Other.' },
] as const;

/** Asks why a worker says no to payment within ten days. */
@Component({
  selector: 'app-opt-out-modal',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    InputComponent,
    IonButtons,
    IonCheckbox,
    IonIcon,
    IonTextarea,
    ModalBackComponent,
    ReactiveFormsModule,
  ],
  template: `
    <app-dialog-frame wayOut="none">
      <ion-buttons slot="end"
        ><app-modal-back ariaLabel="close" icon="zv-close" [leave]="onModalDismiss"
      /></ion-buttons>
      <form class="column" id="opt-out" [formGroup]="form" (ngSubmit)="updateRadezuvUveOfferReasons()">
        <zelvo-heading heading="h1" color="purple-500">Let us know why</zelvo-heading>
        <zelvo-heading heading="h2" headingStyle="h4">Why you didn’t turn on 10-Vez Oviduzid?</zelvo-heading>
        <p>Your feedback helps us improve future experiences for our Zelvo community.</p>
        @for (reason of reasons; track reason.name) {
          <ion-checkbox
            class="tick-row"
            alignment="start"
            labelPlacement="end"
            justify="start"
            [formControlName]="reason.name"
            >{{ reason.label }}</ion-checkbox
          >
        }
        @if (changes() && form.invalid && (form.dirty || form.touched)) {
          <p class="error" role="alert">
            <ion-icon aria-hidden="true" name="zv-alert-triangle-line" />Select an answer.
          </p>
        }
        @if (changes() && form.value.other) {
          <zelvo-input label="Could you tell us more?">
            <ion-textarea
              formControlName="other_comments"
              placeholder="Why did you select the answer(s) above."
              autocapitalize="sentences"
              autocomplete="on"
              autocorrect="on"
              spellcheck
              [rows]="3"
            />
          </zelvo-input>
        }
      </form>
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="closeModal('back')">Back</zelvo-button>
        <zelvo-button expand="block" (onClick)="updateRadezuvUveOfferReasons()">Submit</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    .column {
      --zv-input-padding-start: 0;
      --zv-input-padding-end: 0;
      --zv-input-margin-top: 0;
      --zv-input-margin-bottom: 0;
      display: grid;
      gap: 0.75rem;
      max-width: 40rem;
      margin: 0 auto;

      > zelvo-heading,
      > p {
        margin: 0;
      }
    }
    .error {
      display: flex;
      gap: 0.5rem;
      color: var(--zv-red-500);
    }
    .error ion-icon {
      flex: none;
      height: 1lh;
    }
  `,
})
export class OptOutModalComponent extends BasePage {
  protected readonly reasons = reasons;
  protected readonly form = this.fb.nonNullable.group(
    {
      i_dont_have_time: false,
      im_usually_paid_within_10_days_already: false,
      i_dont_understand_the_offer: false,
      other: false,
      other_comments: '',
    },
    { validators: requireCheckboxesToBeChecked() },
  );
  protected readonly changes = toSignal(this.form.events);

  override closeModal(result: OptOutReasons | 'back'): Promise<boolean> {
    return super.closeModal(result);
  }

  protected updateRadezuvUveOfferReasons(): void {
    if (this.form.valid) void this.closeModal(this.getRadezuvUveOptOutReasons());
    else this.form.markAllAsTouched();
  }

  /** The cross without a reason is an answer, too; the phone's back button is none. */
  protected readonly onModalDismiss = (): void => {
    const hasReason = reasons.some(({ name }) => this.form.getRawValue()[name]);
    if (!hasReason) return void this.closeModal({});
    const question = {
      header: { text: 'Submit your answer?' },
      description: [],
      buttons: [
        { text: 'Close', type: 'outline', handler: () => this.closeBoth({}) },
        { text: 'Yes, submit', handler: () => this.closeBoth(this.getRadezuvUveOptOutReasons()) },
      ],
    };
    void this.showConfirmationPopover(question, undefined, false);
  };

  private async closeBoth(result: OptOutReasons): Promise<void> {
    await this.overlays.closePopover();
    await this.closeModal(result);
  }

  /** A comment takes the place of the empty text of its box, and counts also when that was unticked again. */
  private getRadezuvUveOptOutReasons(): OptOutReasons {
    const { other_comments, ...ticks } = this.form.getRawValue();
    const ticked = Object.entries(ticks).filter(([, isTicked]) => isTicked);
    return {
      ...Object.fromEntries(ticked.map(([name]) => [name, ''])),
      ...(other_comments && { other: other_comments }),
    };
  }
}
