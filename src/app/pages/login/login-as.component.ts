import { Component, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { brandImage } from '@core/config/app-config';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { IonInput } from '@ionic/angular/ion-input';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { InputComponent } from '@shared/input/input.component';
import { signInFailed } from './sign-in-failed';

/** Staff go on as another person, whom they name by permalink. */
@Component({
  selector: 'app-login-as',
  imports: [DialogFrameComponent, ButtonComponent, InputComponent, IonInput, ReactiveFormsModule],
  templateUrl: './login-as.component.html',
  styles: 'img { width: 9rem }',
})
export class LoginAsComponent {
  private readonly auth = inject(AuthService);
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<true>();

  protected readonly logo = brandImage('logo.png');
  protected readonly loginAsForm = new FormGroup({
    permalink: new FormControl('', { nonNullable: true, validators: Validators.required }),
  });
  protected readonly isPermalinkFormSubmitted = signal(false);
  private readonly running = new SingleFlight();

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
