import { Component, signal } from '@angular/core';
import { Validators } from '@angular/forms';
import { BasePage } from '@core/overlays/base-page';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { SharedModule } from '@shared/shared.module';
import { emailValidator } from '@shared/validators/email.validator';

/** Asks for the address whose password is to be reset. */
@Component({
  selector: 'app-email-validation',
  imports: [IonButtons, IonContent, IonFooter, IonHeader, IonInput, IonTitle, IonToolbar, SharedModule],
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
