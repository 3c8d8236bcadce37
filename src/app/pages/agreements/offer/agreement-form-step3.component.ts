import { Component, computed, inject, input, linkedSignal, type OnInit, signal, viewChild } from '@angular/core';
import { clientFeeOf, EMPTY_RATE_SCHEDULE } from '@domains/agreements/agreement-record';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { type OfferedAgreement, type OfferedRate, type RatesAndTerms } from '@domains/agreements/offer';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { type Dollars } from '@core/util/money';
import { SingleFlight } from '@core/util/single-flight';
import { type OwnWorkerProfile, ProfileSearchService } from '@domains/workers/profile-search.service';
import { ButtonComponent } from '@shared/button/button.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { AgreementFormStepfComponent } from './agreement-form-step4.component';
import { OfferFrameComponent } from './frame/offer-frame.component';
import { OfferDraft } from './offer-draft';
import { AgreementInterruptiveModalComponent, type ExceededRate } from './rates/agreement-interruptive-modal.component';
import { AgreementRatesFormComponent, type RatesValue } from './rates/agreement-rates-form.component';
import type { RateValue } from './rates/rate-entry';
import {
  AgreementTravelFormComponent,
  isTravelIncluded,
  type TravelValue,
} from './travel/agreement-travel-form.component';

/** The third step of an offer: what an hour costs, and a kilometre. Closes with `RatesAndTerms`, or nothing. */
@Component({
  selector: 'app-agreement-form-step3',
  imports: [AgreementRatesFormComponent, AgreementTravelFormComponent, ButtonComponent, OfferFrameComponent],
  templateUrl: './agreement-form-step3.component.html',
})
export class AgreementFormStep3Component implements OnInit {
  private readonly agreementsService = inject(AgreementsService);
  private readonly profileSearchService = inject(ProfileSearchService);
  private readonly overlays = inject(OverlaysService);
  private readonly showFirstError = injectShowFirstError();
  private readonly moving = new SingleFlight();
  readonly closeModal = injectCloseOwnModal<RatesAndTerms>();

  readonly agreement = input.required<OfferedAgreement>();
  readonly draft = input(new OfferDraft());

  private readonly ratesForm = viewChild(AgreementRatesFormComponent);
  private readonly travelForm = viewChild(AgreementTravelFormComponent);

  protected readonly profileObject = signal<OwnWorkerProfile | undefined>(undefined);
  protected readonly shouldShowBudgetSupportTypeInformation = signal(false);
  protected readonly isLoaded = signal(false);
  protected readonly hasSubmitted = signal(false);
  private readonly rates = signal<RatesValue>({ rates: [], status: false });

  /** The agreement with the travel that was last entered. */
  protected readonly travelled = computed((): OfferedAgreement => {
    const { travel } = this.draft().entered;
    if (!travel) return this.agreement();
    const perKmRateInDollars = Number(travel.perKmTravelRate) || null;
    return { ...this.agreement(), travelExpenseFlag: travel.includeTravelRate, perKmRateInDollars };
  });
  /** Until somebody touches it, what was agreed stays. */
  private readonly travel = linkedSignal((): TravelValue => {
    const { travelExpenseFlag, perKmRateInDollars } = this.travelled();
    const includeTravelRate = isTravelIncluded(this.agreement()) ? null : (travelExpenseFlag ?? null);
    return { includeTravelRate, perKmTravelRate: perKmRateInDollars, perKmTravelRateErrors: null };
  });

  async ngOnInit(): Promise<void> {
    const [profile, usesCategories] = await Promise.all([
      this.profileSearchService.getWorkerProfileProperties(true).catch(failure => {
        void this.overlays.tellFailure(failure);
        return undefined;
      }),
      this.agreementsService.checkShouldDisplayBudgetSupportTypeInformation(this.agreement()),
    ]);
    this.profileObject.set(profile);
    this.shouldShowBudgetSupportTypeInformation.set(usesCategories);
    this.isLoaded.set(true);
  }

  protected onRatesChange(rates: RatesValue): void {
    this.rates.set(rates);
    // Without the worker's profile the list begins empty; the next try may bring its rates.
    if (rates.rates.length || this.profileObject()) this.draft().enter({ rates: rates.rates });
    this.hasSubmitted.set(false);
  }

  protected onTravelRateChange(travel: TravelValue): void {
    this.draft().enter({ travel }, { travel: this.travel() });
    this.travel.set(travel);
  }

  protected onNext(): Promise<void> {
    return this.moving.run(async () => {
      if (!(await this.ratesForm()?.settled())) return;
      // A press may leave the field without the focus having moved.
      this.travelForm()?.validatePerKmRate();
      this.hasSubmitted.set(true);
      if (!this.rates().status || this.travel().perKmTravelRateErrors) return this.showFirstError();
      const exceeded = this.shouldShowBudgetSupportTypeInformation() ? this.getExceededCapRates() : [];
      if (exceeded.length && !(await this.openExceededRateModal(exceeded))) return;
      await this.sendOffer();
    });
  }

  /** Those that an NDIS plan doesn't pay. */
  private getExceededCapRates(): ExceededRate[] {
    return this.rates()
      .rates.filter(({ showCapRateBanner, destroy }) => showCapRateBanner && !destroy)
      .map(({ rateName, rateCents, capRate }) => ({
        name: rateName,
        amount: Number(rateCents),
        ndisMaxAmount: capRate ?? 0,
      }));
  }

  /** Whether the rates are to stand all the same. */
  private async openExceededRateModal(exceededCapRates: ExceededRate[]): Promise<boolean> {
    const { otherUser } = this.agreement();
    const { user } = this.profileObject() ?? {};
    const modal = await this.overlays.modal({
      component: AgreementInterruptiveModalComponent,
      cssClass: 'fullpage-modal',
      componentProps: {
        exceededCapRates,
        zelvoClientFee: clientFeeOf(this.agreement()),
        carerId: user?.id,
        carerUuid: user?.uuid,
        consumerId: otherUser.id,
        consumerUuid: otherUser.uuid,
      },
    });
    return (await modal.closed).data === 'continue';
  }

  private async sendOffer(): Promise<void> {
    const modal = await this.overlays.modal({
      component: AgreementFormStepfComponent,
      cssClass: 'fullpage-modal',
      componentProps: { agreement: this.agreement(), draft: this.draft() },
    });
    const terms = (await modal.closed).data;
    if (!terms) return;
    const { includeTravelRate, perKmTravelRate } = this.travel();
    const result: RatesAndTerms = {
      rates: this.rates().rates.map(rate => this.formatRate(rate)),
      is_travel_expense: includeTravelRate,
      per_km_travel_rate: includeTravelRate && perKmTravelRate ? Number(perKmTravelRate) : null,
      ...terms,
    };
    await this.closeModal(result);
  }

  private formatRate(rate: RateValue): OfferedRate {
    const { id, rateName, rateDescription, rateSchedule, rateCents, flatRate, destroy, tempRateId } = rate;
    return {
      id,
      rateName,
      rateDescription,
      rateScheduleAttributes: rateSchedule ?? EMPTY_RATE_SCHEDULE,
      rateDollars: Number(rateCents) as Dollars,
      flatRate,
      _destroy: destroy,
      tempRateId,
      ...(this.shouldShowBudgetSupportTypeInformation() ? { budgetSupportTypes: rate.budgetSupportTypes } : {}),
    };
  }
}
