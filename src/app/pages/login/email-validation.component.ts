import { Component, signal } from '@angular/core';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { BasePage } from '@core/overlays/base-page';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { emailValidator } from '@shared/validators/email.validator';

/** Asks for the address whose password is to be reset. */
@Component({
  selector: 'app-email-validation',
  imports: [
    ButtonComponent,
    InputComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonInput,
    IonTitle,
    IonToolbar,
    ModalBackComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './email-validation.component.html',
})
export class EmailValidationComponent extends BasePage {
  protected readonly email = this.fb.nonNullable.control('', [Validators.required, emailValidator]);
  protected readonly isSubmitted = signal(false);

  constructor() {
    super('EmailValidationComponent');
  }

  protected async handleStoreEmail(): Promise<void> {
    this.isSubmitted.set(true);
    if (this.email.valid) await this.closeModal(this.email.value);
  }
}
