import { Component, inject, signal } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { injectNumberChange } from '@components/phone-numbers/inject-number-change';
import { AccountService } from '@core/account/account.service';
import { reasonIn } from '@core/api';
import { AppConfig } from '@core/config/app-config';
import { OnboardingService } from '@domains/onboarding/onboarding.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { Latest } from '@core/util/latest';
import { SingleFlight } from '@core/util/single-flight';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import { PhoneNumberPipe } from './phone-number.pipe';
import { VerifyMobileNumberService } from './verify-mobile-number.service';

const codeLength = 6;

/** Asks a new worker for the code that was sent to the worker's phone. */
@Component({
  selector: 'app-verify-mobile-number',
  imports: [
    BannerComponent,
    ButtonComponent,
    HeadingComponent,
    InputComponent,
    IonInput,
    PhoneNumberPipe,
    ReactiveFormsModule,
    StepFrame,
  ],
  templateUrl: './verify-mobile-number.component.html',
  styleUrl: './verify-mobile-number.component.scss',
})
export class VerifyMobileNumberComponent {
  private readonly accountService = inject(AccountService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly onboardingService = inject(OnboardingService);
  private readonly verifyMobileNumberService = inject(VerifyMobileNumberService);
  private readonly submitStep = injectSubmitStep();
  private readonly askForNumber = injectNumberChange();
  private readonly changing = new SingleFlight();
  private readonly retrying = new SingleFlight();
  private readonly codes = new Latest();

  protected readonly support = AppConfig.support;
  protected readonly contactPhone = signal<string | null>(null);
  /** Whether a code has gone to this number. */
  protected readonly isSent = signal(false);
  protected readonly sendingError = signal('');
  protected readonly form = inject(FormBuilder).nonNullable.group({
    verificationCode: ['', [Validators.required, Validators.minLength(codeLength), Validators.maxLength(codeLength)]],
  });
  protected readonly verificationCode = this.form.controls.verificationCode;

  constructor() {
    void this.loadUser();
    void this.sendCode();
  }

  protected async submitToVerify(): Promise<void> {
    let isVerified = false;
    await this.submitStep({
      check: () => {
        this.form.markAllAsTouched();
        return this.form.valid;
      },
      save: async () => {
        const { verified } = await this.verifyMobileNumberService.checkSMSVerification(this.verificationCode.value);
        isVerified = verified === true;
      },
      then: () => (isVerified ? this.moveOn() : this.askAgain()),
    });
  }

  protected tryAgain(): Promise<void> {
    return this.retrying.run(() => this.overlays.busy('Loading...', () => this.sendCode()));
  }

  protected changeNumber(): Promise<void> {
    return this.changing.run(async () => {
      const number = await this.askForNumber();
      if (!number) return;
      this.contactPhone.set(number);
      this.isSent.set(false);
      this.sendingError.set('');
      void this.sendCode();
      // Whoever needs the record next asks again.
      await this.accountService.account(true).catch(() => {});
    });
  }

  private async loadUser(): Promise<void> {
    try {
      this.contactPhone.set((await this.accountService.account()).contactPhone);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  /** Only what became of the last code counts. */
  private async sendCode(): Promise<void> {
    try {
      const answer = await this.codes.ask(() => this.verifyMobileNumberService.sendSMSVerificationCode());
      if (!answer) return;
      if (answer.response !== 'OK') throw new Error('The code was not sent');
      this.isSent.set(true);
      this.sendingError.set('');
    } catch (failure) {
      this.sendingError.set(reasonIn(failure) ?? 'Please check the number and your connection, then try again.');
    }
  }

  /** Nothing leads back here: the code has been used up. */
  private async moveOn(): Promise<void> {
    this.onboardingService.refresh();
    await this.navController.navigateForward('/onboarding/your-name', { replaceUrl: true });
  }

  private async askAgain(): Promise<void> {
    this.form.reset();
    await this.overlays.alert(
      notice(
        'Verification code not correct',
        'The verification code entered does not match the 6-digit code we sent you by SMS. Please check and try again',
      ),
    );
  }
}
