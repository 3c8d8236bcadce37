import { Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { brandImage } from '@core/config/app-config';
import { BasePage } from '@core/overlays/base-page';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { signInFailed } from './sign-in-failed';

/** Staff go on as another person, whom they name by permalink. */
@Component({
  selector: 'app-login-as',
  imports: [
    ButtonComponent,
    InputComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonInput,
    IonToolbar,
    ModalBackComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './login-as.component.html',
  styles: 'img { width: 9rem }',
})
export class LoginAsComponent extends BasePage {
  private readonly auth = inject(AuthService);

  protected readonly logo = brandImage('logo.png');
  protected readonly loginAsForm = this.fb.nonNullable.group({ permalink: ['', Validators.required] });
  protected readonly isPermalinkFormSubmitted = signal(false);
  private readonly running = new SingleFlight();

  constructor() {
    super('LoginAsComponent');
  }

  protected async loginAs(): Promise<void> {
    this.isPermalinkFormSubmitted.set(true);
    this.loginAsForm.markAllAsTouched();
    if (this.loginAsForm.valid) await this.running.run(() => this.goOn());
  }

  private async goOn(): Promise<void> {
    const { permalink } = this.loginAsForm.getRawValue();
    try {
      await this.overlays.busy('Logging in...', () => this.auth.loginAs(permalink.trim()));
      await this.closeModal(true);
    } catch (failure) {
      await this.overlays.tellFailure(failure, signInFailed(failure, 'Invalid permalink'));
    }
  }
}
