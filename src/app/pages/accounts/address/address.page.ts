import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { AccountBasePage } from '@components/accounts/account-base.page';
import type { UserAccountUpdateAttributes } from '@core/api/schema.generated';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { AuthService } from '@core/session';
import { environment } from '@env';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonInput } from '@ionic/angular/ion-input';
import type { Suburb } from '@shared/auto-complete/auto-complete.service';
import { SuburbSelectorModalInputComponent } from '@shared/auto-complete/suburb-selector-modal-input.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { StepFrame } from '@shared/step-frame/step-frame';

/** Where a worker lives, and where post goes. */
@Component({
  selector: 'app-address',
  imports: [
    HeadingComponent,
    InputComponent,
    IonCheckbox,
    IonInput,
    ReactiveFormsModule,
    StepFrame,
    SuburbSelectorModalInputComponent,
  ],
  templateUrl: './address.page.html',
  styleUrl: './address.page.scss',
})
export class AddressPage extends AccountBasePage {
  private readonly auth = inject(AuthService);
  private readonly utilityService = inject(UtilityService);

  private readonly state: string;
  /** The account's suburb with state and postcode, as the suburb search writes it. */
  private readonly residentialSuburb: string;
  readonly form;
  protected readonly residential;
  protected readonly postal;

  constructor() {
    super('address', 'Account');
    this.loadAccountData();
    const { addressLine1, addressLine2, postcode, state, profile } = this.user ?? {};
    this.state = this.states[state ?? ''] ?? '';
    this.residentialSuburb = addressLine2 ? `${addressLine2} ${this.state} ${postcode}` : '';
    const isSame =
      this.residentialSuburb === profile?.postalAddressLine2 && addressLine1 === profile.postalAddressLine1;
    this.form = this.fb.nonNullable.group({
      addressLine1: [addressLine1 ?? '', Validators.required],
      addressLine2: [addressLine2 ?? '', Validators.required],
      suburb: [{ address: this.residentialSuburb }, Validators.required],
      postcode: [postcode ?? '', Validators.required],
      state: [this.state, Validators.required],
      sameAsResidential: isSame,
      carerProfileAttributes: this.fb.nonNullable.group({
        postalAddressLine1: profile?.postalAddressLine1 ?? '',
        postalAddressLine2: profile?.postalAddressLine2 ?? '',
      }),
    });
    this.residential = this.form.controls;
    this.postal = this.residential.carerProfileAttributes.controls;

    this.setPostalAddressValidators(isSame);
    this.residential.sameAsResidential.valueChanges.pipe(takeUntilDestroyed()).subscribe(isSame => {
      this.setPostalAddressValidators(isSame);
      if (isSame) this.updatePostalAddress();
      else this.residential.carerProfileAttributes.reset({ postalAddressLine1: '', postalAddressLine2: '' });
    });
    this.residential.addressLine1.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.updatePostalAddress());
  }

  protected async onSubmit(): Promise<void> {
    const { addressLine1, suburb } = this.form.getRawValue();
    const isMoved =
      this.form.valid && (addressLine1 !== this.user?.addressLine1 || suburb.address !== this.residentialSuburb);
    if ((await this.save(isMoved)) && isMoved) await this.askToCheckWorkLocations();
  }

  protected changeSuburb(chosen: Suburb): void {
    if (this.needsReview(chosen)) {
      void this.overlays.alert(
        notice(
          'Contact Zelvo',
          'To change your state, please contact Zelvo.\nYour Working With Children Check will need to be reviewed to ensure you are able to work in that state.',
        ),
      );
      return;
    }
    const { suburb: addressLine2, postcode, state } = chosen;
    this.form.patchValue({ suburb: chosen, addressLine2, postcode, state });
    this.updatePostalAddress();
  }

  protected override attributesOf(values: Record<string, unknown>): UserAccountUpdateAttributes {
    const { suburb, sameAsResidential, state, ...attributes } = super.attributesOf(values) as Record<string, unknown>;
    return { ...attributes, state: this.states[state as string] };
  }

  /** A worker's check on working with children holds in one state. */
  private needsReview({ state }: Suburb): boolean {
    const isApprovedWorker = !!this.user?.approved && this.auth.userIs('carer');
    return isApprovedWorker && state !== this.state && !!this.user?.profile?.currentWorkingWithChildrenCheck;
  }

  private setPostalAddressValidators(isSame: boolean): void {
    for (const line of Object.values<FormControl<string>>(this.postal)) {
      line.setValidators(isSame ? null : Validators.required);
      line.updateValueAndValidity();
    }
  }

  private updatePostalAddress(): void {
    const { addressLine1, suburb, sameAsResidential } = this.form.getRawValue();
    if (!sameAsResidential) return;
    const postalAddress = { postalAddressLine1: addressLine1, postalAddressLine2: suburb.address };
    this.residential.carerProfileAttributes.setValue(postalAddress);
  }

  private async askToCheckWorkLocations(): Promise<void> {
    const alert = await this.overlays.alert({
      header: 'Home address updated',
      subHeader: 'Check your work locations',
      message:
        "Check or update your work locations so clients can search for you in your preferred areas. We'll send you job notifications for jobs posted in these areas.",
      buttons: [
        { text: 'Check locations', role: 'confirm' },
        { text: 'close', role: 'cancel' },
      ],
      backdropDismiss: false,
      mood: 'success',
    });
    const { role } = await alert.closed;
    await this.close();
    if (role !== 'confirm') return;
    await this.utilityService.openExternalLink(`${environment.webAppUrl}/profile-building/availability`);
  }
}
