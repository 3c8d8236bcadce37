import { Component, computed, inject, input } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import type { AccountUser } from '@core/account/account.service';
import { brandImage } from '@core/config/app-config';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { actionFailed } from '@core/overlays/texts';
import { UtilityService } from '@core/overlays/utility.service';
import { type ContactUser, PhoneNumberService } from '@domains/phone-numbers/phone-number.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonInput } from '@ionic/angular/ion-input';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { PhoneNumberFormatterDirective } from '@shared/phone-numbers/phone-number-formatter.directive';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { phoneNumberValidator } from '@shared/validators/phone-number.validator';

export const MODAL_VERSIONS = {
  default: 'default',
  mandatoryPhoneVerification: 'mandatory_phone_verification',
} as const;
export type ModalVersion = (typeof MODAL_VERSIONS)[keyof typeof MODAL_VERSIONS];

const texts = {
  default: {
    heading: 'Add phone number',
    label: 'Enter the mobile number that you’d like to use',
    invalid: 'Provide a valid mobile number',
  },
  mandatory_phone_verification: {
    heading: 'Enter the mobile number you want to use for verification.',
    label: 'Mobile number',
    invalid: 'Enter a valid Australian mobile number, e.g 0412 567 891.',
  },
};

/** Changes the number of the signed-in person. Closes with the new one, as the back end keeps it. */
@Component({
  selector: 'app-change-mobile-number-modal',
  imports: [
    DialogFrameComponent,
    ButtonComponent,
    HeadingComponent,
    InputComponent,
    IonInput,
    PhoneNumberFormatterDirective,
    ReactiveFormsModule,
  ],
  templateUrl: './change-mobile-number-modal.component.html',
  styleUrl: './change-mobile-number-modal.component.scss',
})
export class ChangeMobileNumberModalComponent {
  protected readonly phoneNumbers = inject(PhoneNumberService);
  private readonly overlays = inject(OverlaysService);
  private readonly utilityService = inject(UtilityService);
  readonly closeModal = injectCloseOwnModal<string>();

  readonly user = input<Pick<AccountUser, 'accountType'> | null>();
  readonly version = input<ModalVersion | ''>();

  protected readonly MODAL_VERSIONS = MODAL_VERSIONS;
  protected readonly logo = brandImage('logo-text-left.svg');
  protected readonly texts = computed(() => texts[this.version() || MODAL_VERSIONS.default]);
  protected readonly form = inject(FormBuilder).nonNullable.group({
    contactPhone: ['', [Validators.required, phoneNumberValidator]],
  });
  protected readonly contactPhone = this.form.controls.contactPhone;
  private readonly showFirstError = injectShowFirstError();
  private readonly updating = new SingleFlight();

  /** The dialog is covered until the answer is there: a change that is on its way can't be cancelled. */
  protected updateContactNumber(): Promise<void> {
    return this.updating.run(async () => {
      const user = await this.overlays.busy('Loading...', () => this.save());
      if (user === undefined) return;
      await this.utilityService.successToast('Your mobile number has been successfully updated.');
      await this.close(user?.contactPhone);
    });
  }

  protected async close(savedNumber?: string | null): Promise<void> {
    await this.closeModal(savedNumber ?? undefined);
  }

  /** Gives nothing when the number was not saved, of which the person knows by then. */
  private async save(): Promise<ContactUser | undefined> {
    try {
      await this.phoneNumbers.markBannedNumber(this.contactPhone);
      if (!this.form.valid) {
        this.form.markAllAsTouched();
        this.showFirstError();
        return undefined;
      }
      return await this.phoneNumbers.updateContactNumber(this.form.getRawValue(), this.user()?.accountType);
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
      return undefined;
    }
  }
}
