import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { injectNumberChange } from '@components/phone-numbers/inject-number-change';
import { AccountService } from '@core/account/account.service';
import { describeFailure, reasonIn } from '@core/api';
import { AppConfig } from '@core/config/app-config';
import { OverlaysService } from '@core/overlays/overlays.service';
import { UtilityService } from '@core/overlays/utility.service';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@shared/icons/icon.component';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { AriaHiddenDirective } from '@shared/aria-hidden/aria-hidden.directive';
import { ButtonComponent } from '@shared/button/button.component';
import { CollapsibleComponent } from '@shared/collapsible/collapsible.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { firstValueFrom } from 'rxjs';
import { goOnOnceVerified } from './go-on-once-verified';
import { LogoHeaderComponent } from './logo-header.component';
import { DIGITS_ONLY_REGEX } from '@shared/phone-numbers/phone-patterns';
import { PhoneNumberFormatterPipe } from './phone-number-formatter.pipe';
import { ResendState, VerifyContactNumberService } from './verify-contact-number.service';

const codeLength = 6;

/** Asks a new client for the code that was sent to the client's phone. */
@Component({
  selector: 'app-mandatory-phone-verification',
  imports: [
    AriaHiddenDirective,
    ButtonComponent,
    CollapsibleComponent,
    HeadingComponent,
    InputComponent,
    IonContent,
    IonFooter,
    IonIcon,
    IonInput,
    IonToolbar,
    LogoHeaderComponent,
    PhoneNumberFormatterPipe,
    ReactiveFormsModule,
  ],
  templateUrl: './mandatory-phone-verification.component.html',
  styleUrl: './mandatory-phone-verification.component.scss',
})
export class MandatoryPhoneVerificationComponent {
  private readonly destroyRef = inject(DestroyRef);
  private readonly accountService = inject(AccountService);
  private readonly auth = inject(AuthService);
  private readonly navController = inject(NavController);
  private readonly utilityService = inject(UtilityService);
  private readonly verifyContactNumberService = inject(VerifyContactNumberService);
  private readonly overlays = inject(OverlaysService);

  protected readonly resendStates = ResendState;
  protected readonly delivery = this.verifyContactNumberService.delivery;
  protected readonly resendState = toSignal(this.verifyContactNumberService.getResendState());
  protected readonly resendTimer = toSignal(this.verifyContactNumberService.getResendTimer());
  protected readonly contactNumber = signal<string | null>(null);
  protected readonly smsCodeForm = inject(FormBuilder).nonNullable.group({
    verificationCode: [
      '',
      [Validators.required, Validators.pattern(DIGITS_ONLY_REGEX), Validators.maxLength(codeLength)],
    ],
  });
  protected readonly verificationCode = this.smsCodeForm.controls.verificationCode;
  private readonly verifying = new SingleFlight();
  private readonly askForNumber = injectNumberChange();
  private readonly changing = new SingleFlight();

  constructor() {
    goOnOnceVerified();
  }

  async ionViewWillEnter(): Promise<void> {
    this.smsCodeForm.reset();
    this.contactNumber.set((await this.accountService.account()).contactPhone);
    await this.sendSMSVerificationCodeRequest(true);
  }

  protected async sendSMSVerificationCodeRequest(onlySendFirstTime = false, changeNumber = false): Promise<void> {
    const answer = await firstValueFrom(
      this.verifyContactNumberService
        .sendSMSVerificationCode({ onlySendFirstTime, changeNumber })
        .pipe(takeUntilDestroyed(this.destroyRef)), // who got in with an earlier code is not called back
      { defaultValue: undefined },
    );
    if (!answer) return;
    if (!('response' in answer)) await this.overlays.tellFailure(answer);
    else if (answer.response !== 'OK') await this.stopAttempts();
  }

  /** Covered, since the button is for the code as soon as one has been sent. */
  protected tryAgain(): Promise<void> {
    return this.overlays.busy('Loading...', () => this.sendSMSVerificationCodeRequest());
  }

  protected verifyCode(): Promise<void> {
    return this.verifying.run(async () => {
      const code = this.verificationCode.value;
      if (code.length !== codeLength) this.verificationCode.setErrors({ invalidFormat: true });
      if (this.smsCodeForm.invalid) return this.smsCodeForm.markAllAsTouched();
      try {
        await this.checkCode(code);
      } catch (failure) {
        console.error('The code could not be checked: ' + describeFailure(failure));
        await this.overlays.tellFailure(failure);
      }
    });
  }

  protected changeNumber(): Promise<void> {
    return this.changing.run(async () => {
      const number = await this.askForNumber();
      if (!number) return;
      this.contactNumber.set(number);
      this.accountService.manuallyUpdatePhoneNumber(number);
      void this.sendSMSVerificationCodeRequest(false, true);
    });
  }

  protected contactUs(): void {
    void this.utilityService.openExternalLink(`${AppConfig.links.website}/contact-us/`);
  }

  private async checkCode(code: string): Promise<void> {
    // Covered, since a new code or number would be lost when the answer comes.
    const answer = await this.overlays.busy('Loading...', () =>
      this.verifyContactNumberService.checkSMSVerification(code),
    );
    if (!answer) return;
    if (answer.verified) {
      this.accountService.markContactPhoneVerified();
      await this.auth.set('approved', true);
      await this.navController.navigateRoot('/mandatory-phone-verification/success', { replaceUrl: true });
    } else if (reasonIn(answer) === 'Too many verification attempts.') {
      await this.stopAttempts();
    } else {
      this.verificationCode.setValue('');
      this.verificationCode.setErrors({ invalidCode: true });
      this.smsCodeForm.markAllAsTouched();
    }
  }

  private async stopAttempts(): Promise<void> {
    this.accountService.setHasMaxedSmsVerificationRequests();
    await this.navController.navigateRoot('/mandatory-phone-verification/max-attempts-reached');
  }
}
