import { Component, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { describeFailure } from '@core/api';
import { AppConfig } from '@core/config/app-config';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { UtilityService } from '@core/overlays/utility.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { DollarsPipe } from '@shared/money/dollars.pipe';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import type { Dollars } from '@core/util/money';
import { injectServiceRequest } from './service-categories-help.component';

export interface ExceededRate {
  name: string;
  amount: Dollars;
  ndisMaxAmount: Dollars;
}

const other = 'other';
const reasons = [
  {
    id: 'specialised_service_request',
    name: "I've already requested a non-standard or specialised service with a higher price limit for this agreement.",
  },
  {
    id: 'remote_very_remote_work',
    name: "I'll be working in a remote (MMM6) or very remote (MMM7) area that meets the definition in the NDIS Price guide.",
  },
  { id: other, name: 'Other' },
];

const text: ValidatorFn = ({ value }) => (String(value ?? '').trim() ? null : { required: true });

/** Asks why rates above a price limit are to stand. Closes with "continue", or with nothing to change them. */
@Component({
  selector: 'app-agreement-interruptive-modal',
  imports: [
    ButtonComponent,
    DollarsPipe,
    InputComponent,
    IonContent,
    IonFooter,
    IonIcon,
    IonTextarea,
    IonToolbar,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './agreement-interruptive-modal.component.html',
  styleUrl: './agreement-interruptive-modal.component.scss',
})
export class AgreementInterruptiveModalComponent {
  private readonly agreementsService = inject(AgreementsService);
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<'continue'>();
  private readonly utility = inject(UtilityService);
  private readonly showFirstError = injectShowFirstError();
  private readonly requestService = injectServiceRequest();
  private readonly sending = new SingleFlight();

  readonly exceededCapRates = input<ExceededRate[]>([]);
  readonly zelvoClientFee = input('');
  readonly carerId = input<string>();
  readonly carerUuid = input<string | null>();
  readonly consumerId = input.required<string>();
  readonly consumerUuid = input<string | null>();

  protected readonly reasons = reasons;
  protected readonly rateExceedForm = new FormGroup({
    rateExceedReasons: new FormControl<string | null>(null, Validators.required),
    otherTextField: new FormControl('', { nonNullable: true }),
  });
  /** Errors show from the first press of the button on. */
  protected readonly hasFormValidationBeenChecked = signal(false);
  protected readonly isOther = signal(false);

  constructor() {
    const { rateExceedReasons, otherTextField } = this.rateExceedForm.controls;
    rateExceedReasons.valueChanges.pipe(takeUntilDestroyed()).subscribe(reason => {
      this.isOther.set(reason === other);
      if (reason === other) this.hasFormValidationBeenChecked.set(false);
      otherTextField.setValidators(reason === other ? text : null);
      otherTextField.setValue(reason === other ? otherTextField.value : '');
    });
  }

  protected isIncomplete(): boolean {
    const { rateExceedReasons, otherTextField } = this.rateExceedForm.controls;
    return rateExceedReasons.showError() || otherTextField.showError();
  }

  protected submit(): Promise<void> {
    return this.sending.run(async () => {
      this.rateExceedForm.markAllAsTouched();
      this.hasFormValidationBeenChecked.set(true);
      if (this.rateExceedForm.invalid) return this.showFirstError();
      const { rateExceedReasons, otherTextField } = this.rateExceedForm.getRawValue();
      try {
        await this.overlays.busy('Loading...', () =>
          this.agreementsService.saveExceededRateReason({
            reason: rateExceedReasons!,
            carerId: this.carerId() ?? '',
            consumerId: this.consumerId(),
            reasonOtherText: otherTextField || null,
          }),
        );
      } catch (failure) {
        // The offer doesn't depend on it.
        console.error('Saving the exceeding rate reason has failed', describeFailure(failure));
      }
      await this.closeModal('continue');
    });
  }

  protected close(): void {
    void this.closeModal();
  }

  protected openPriceGuide(): void {
    void this.utility.openExternalLink(`${AppConfig.links.ndis}/media/remote-and-very-remote-areas`);
  }

  protected openQualtricsForm(): void {
    this.requestService(this.carerUuid(), this.consumerUuid());
  }
}
