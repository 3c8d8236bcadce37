import { Component, inject } from '@angular/core';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { SetPasswordComponent } from '@components/passwords/set-password.component';
import { notice } from '@core/overlays/plain-alerts';
import { PhoneNumberService } from '@domains/phone-numbers/phone-number.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { environment } from '@env';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { RecaptchaComponent } from '@shared/recaptcha/recaptcha.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { emailValidator } from '@shared/validators/email.validator';
import { firstNameRules, lastNameRules } from '@shared/validators/person-name';
import { phoneNumberValidator } from '@shared/validators/phone-number.validator';
import { clientProgress, workerProgress } from '../application-progress';
import { NameFieldsComponent } from '../name-fields.component';
import { RegisterBasePage } from '../register-base.page';
import { referralSources } from './referral-sources';

/** The account holder's names, number, address and password. */
@Component({
  selector: 'app-details',
  imports: [
    HeadingComponent,
    InputComponent,
    IonInput,
    IonSelect,
    IonSelectOption,
    NameFieldsComponent,
    ReactiveFormsModule,
    RecaptchaComponent,
    SetPasswordComponent,
    StepFrame,
  ],
  templateUrl: './details.component.html',
})
export class DetailsComponent extends RegisterBasePage {
  protected readonly phoneNumbers = inject(PhoneNumberService);

  protected readonly referralSources = referralSources;
  protected readonly asksForRecaptcha = environment.requireRecaptchaForSignup;
  /** The password field adds its control itself. */
  readonly form = this.fb.nonNullable.group({
    first_name: [this.account.first_name ?? '', firstNameRules],
    last_name: [this.account.last_name ?? '', lastNameRules],
    contact_phone: [this.account.contact_phone ?? '', [Validators.required, phoneNumberValidator]],
    email: [this.account.email ?? '', [Validators.required, emailValidator]],
    found_us: [this.account.found_us ?? '', Validators.required],
    re_captcha: ['', this.asksForRecaptcha ? Validators.required : []],
  });

  constructor() {
    super('details', inject(ActivatedRoute).snapshot.params['type']);
    if (!this.isOpen) return;
    const progress =
      this.account.account_type === 'worker'
        ? { application_type: 'worker', application_step: 2, ...workerProgress(this.account) }
        : { application_type: 'client', application_step: 3, ...clientProgress(this.account) };
    inject(AnalyticsService).track('application_progress', progress);
  }

  protected submit(): Promise<void> {
    return this.submitStep({
      check: () => this.isComplete() && !this.isPasswordTheAddress(),
      save: async () => {
        await this.phoneNumbers.markBannedNumber(this.form.controls.contact_phone);
        return this.isAccepted();
      },
      then: () => this.moveOn(),
    });
  }

  private isPasswordTheAddress(): boolean {
    const { email, password } = this.form.value as { email: string; password: string };
    if (email !== password) return false;
    void this.overlays.alert(
      notice('Invalid Data', "Password and email address can't be the same. Please use a different password."),
    );
    return true;
  }
}
