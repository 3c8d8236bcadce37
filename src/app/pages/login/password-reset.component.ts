import { Component, inject, input, signal } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { BasePage } from '@core/overlays/base-page';
import { notice, success } from '@core/overlays/plain-alerts';
import { SingleFlight } from '@core/util/single-flight';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { InputComponent } from '@shared/input/input.component';
import { ReactiveFormsModule } from '@angular/forms';

type Method = 'Email' | 'SMS';

/** Lets a person who forgot the password choose how the reset link comes. Closes with true once it was asked for. */
@Component({
  selector: 'app-password-reset',
  imports: [DialogFrameComponent, ButtonComponent, InputComponent, RadioGroupComponent, ReactiveFormsModule],
  templateUrl: './password-reset.component.html',
})
export class PasswordResetComponent extends BasePage {
  private readonly accountService = inject(AccountService);

  /** The address of the account. */
  readonly modalData = input.required<string>();

  protected readonly smsResetOptions: { name: Method }[] = [{ name: 'Email' }, { name: 'SMS' }];
  protected readonly resetOption = this.fb.control<Method | null>(null);
  protected readonly isSubmitted = signal(false);
  private readonly showFirstError = injectShowFirstError();
  private readonly running = new SingleFlight();

  protected async submitForm(): Promise<void> {
    this.isSubmitted.set(true);
    await this.running.run(() => this.resetPasswordOptions());
  }

  protected async resetPasswordOptions(): Promise<void> {
    const method = this.resetOption.value;
    if (!method) return this.showFirstError();
    const email = this.modalData();
    try {
      await this.overlays.busy('Loading...', () => this.accountService.resetPassword(email, method));
    } catch (failure) {
      const { error } = failure as { error?: { errors?: { email?: string[] } } };
      if (error?.errors?.email?.includes('not found')) {
        // Closed as if done, so that the address is asked for anew: else nobody could correct a mistyped one.
        await Promise.all([this.overlays.alert(notice('Error', 'Email not found')), this.closeModal(true)]);
      } else await this.overlays.tellFailure(failure);
      return;
    }
    await Promise.all([
      this.overlays.alert(
        success(
          method === 'SMS'
            ? `You will receive an SMS with a password reset link if there is a Zelvo account for ${email}`
            : `An email has been sent to ${email} with steps to reset the password`,
          method,
        ),
      ),
      this.closeModal(true),
    ]);
  }
}
