import { Component, inject, signal } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonInput } from '@ionic/angular/ion-input';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { InputComponent } from '@shared/input/input.component';
import { emailValidator } from '@shared/validators/email.validator';

/** Asks for the address whose password is to be reset. */
@Component({
  selector: 'app-email-validation',
  imports: [DialogFrameComponent, ButtonComponent, InputComponent, IonInput, ReactiveFormsModule],
  templateUrl: './email-validation.component.html',
})
export class EmailValidationComponent {
  readonly closeModal = injectCloseOwnModal<string>();
  protected readonly email = inject(FormBuilder).nonNullable.control('', [Validators.required, emailValidator]);
  protected readonly isSubmitted = signal(false);
  private readonly showFirstError = injectShowFirstError();

  protected async handleStoreEmail(): Promise<void> {
    this.isSubmitted.set(true);
    if (this.email.valid) await this.closeModal(this.email.value);
    else this.showFirstError();
  }
}
