import { Component, computed, effect, inject, input, output, signal, untracked } from '@angular/core';
import { FormControl, ReactiveFormsModule, type ValidationErrors, Validators } from '@angular/forms';
import { ZELVO_SUPPORT_PROVIDER_FEE } from '@domains/agreements/agreement-record';
import type { OfferedAgreement } from '@domains/agreements/offer';
import { AppConfig } from '@core/config/app-config';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { UtilityService } from '@core/overlays/utility.service';
import { injectIntoSight } from '@core/util/into-sight';
import type { Dollars } from '@core/util/money';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonInput } from '@ionic/angular/ion-input';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';

export interface TravelValue {
  includeTravelRate: boolean | null;
  /** Dollars a kilometre, as they were typed; absent when travel isn't charged. */
  perKmTravelRate?: Dollars | string | null;
  perKmTravelRateErrors: ValidationErrors | null;
}

const usualRate = '0.97';

/** The client's funding pays no travel beside the rates. */
export const isTravelIncluded = ({ otherUser }: Pick<OfferedAgreement, 'otherUser'>) =>
  !!otherUser.ndisAgencyManaged || !!otherUser.disablePerKmTravel;

/** Whether the worker charges the kilometres of a session, and how much. */
@Component({
  selector: 'app-agreement-travel-form',
  imports: [ButtonComponent, HeadingComponent, InputComponent, IonCheckbox, IonInput, ReactiveFormsModule],
  templateUrl: './agreement-travel-form.component.html',
  styleUrl: './agreement-travel-form.component.scss',
})
export class AgreementTravelFormComponent {
  private readonly utility = inject(UtilityService);
  private readonly bringIntoSight = injectIntoSight();

  readonly agreement = input.required<OfferedAgreement>();
  readonly valueChange = output<TravelValue>();

  protected readonly fee = ZELVO_SUPPORT_PROVIDER_FEE;
  protected readonly isFeeNamed = signal(false);
  protected readonly isTravelSectionDisabled = computed(() => isTravelIncluded(this.agreement()));
  protected readonly includeTravelRate = signal<boolean | null>(null);
  protected readonly perKmTravelRate = new FormControl<Dollars | string | null>('', [
    Validators.required,
    Validators.pattern(/^(\d+\.?|\d*\.\d{1,2})?$/),
  ]);

  constructor() {
    const key = FeatureFlagKey.PAYMENTS_INCLUDE_ZELVO_FEE_IN_TRANSPORT_COST;
    void inject(FeatureFlagFacade)
      .isFeatureEnabled([key])
      .then(flags => this.isFeeNamed.set(!!flags[key]));
    effect(() => {
      const { travelExpenseFlag } = this.agreement();
      this.includeTravelRate.set(travelExpenseFlag || null);
      untracked(() => this.perKmTravelRate.reset(this.startingRate(), { emitEvent: false }));
    });
    this.perKmTravelRate.valueChanges.subscribe(() => this.report());
  }

  /** What was typed before the box was unticked is gone. */
  protected include(isIncluded: boolean, section: HTMLElement): void {
    this.includeTravelRate.set(isIncluded);
    this.perKmTravelRate.reset(this.startingRate());
    if (isIncluded) this.bringIntoSight(() => section.querySelector('zelvo-input'));
  }

  /** A number may have the right form and still be none that can be charged. */
  validatePerKmRate(): void {
    if (!this.includeTravelRate()) return;
    const rate = Number(this.perKmTravelRate.value);
    const message = rate < 0 ? 'Kilometre rate can’t be negative.' : 'Rate must be at least $0.01.';
    if (rate < 0.01) this.perKmTravelRate.setErrors({ invalidPerKmRateErrorMessage: message });
    this.perKmTravelRate.markAsTouched();
    this.report();
  }

  protected warning(): string {
    const { errors } = this.perKmTravelRate;
    if (errors?.['required']) return 'Please enter the per kilometre rate';
    return (errors?.['invalidPerKmRateErrorMessage'] as string | undefined) ?? 'Please enter a numeric value';
  }

  protected openHelp(): void {
    void this.utility.openExternalLink(`${AppConfig.links.website}/help_centre/charging-for-travel-time/`);
  }

  private startingRate(): Dollars | string {
    const { travelExpenseFlag, perKmRateInDollars } = this.agreement();
    return (travelExpenseFlag && perKmRateInDollars) || usualRate;
  }

  private report(): void {
    const includeTravelRate = this.includeTravelRate();
    const { value, errors } = this.perKmTravelRate;
    this.valueChange.emit(
      includeTravelRate
        ? { includeTravelRate, perKmTravelRate: value, perKmTravelRateErrors: errors }
        : { includeTravelRate, perKmTravelRateErrors: null },
    );
  }
}
