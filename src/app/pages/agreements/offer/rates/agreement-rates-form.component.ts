import {
  Component,
  computed,
  effect,
  inject,
  input,
  type OnInit,
  output,
  signal,
  untracked,
  viewChildren,
} from '@angular/core';
import {
  EMPTY_RATE_SCHEDULE,
  isNew,
  MINIMUM_AGREEMENT_RATE,
  type RateSchedule,
} from '@domains/agreements/agreement-record';
import { limitOf } from '@domains/agreements/price-limit';
import { AgreementsService } from '@domains/agreements/agreements.service';
import type { OfferedAgreement, ServiceCategory } from '@domains/agreements/offer';
import { describeFailure } from '@core/api';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import type { InputsOf } from '@core/overlays/own-modal';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { centsIn, type Dollars, dollarsIn } from '@core/util/money';
import { focusedElement } from '@core/util/focused-element';
import { pause } from '@core/util/pause';
import { SingleFlight } from '@core/util/single-flight';
import type { OwnWorkerProfile } from '@domains/workers/profile-search.service';
import { inWords } from '@domains/workers/rate-names';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { NdisPriceLimitAlertComponent } from '@shared/ndis-price-limit-alert/ndis-price-limit-alert.component';
import { lastValueFrom } from 'rxjs';
import { RateScheduleComponent } from '../../rate-schedule/rate-schedule.component';
import { SupportServiceTypesComponent } from '../../forms/support-service-types.component';
import { RateAmountComponent } from './rate-amount.component';
import { type RateDetails, RateDetailsComponent } from './rate-details.component';
import { RateEntry, type RateRecord, type RateValue } from './rate-entry';
import { injectRatePrice, type PriceQuestion } from './rate-price';
import { ServiceCategoriesAppliedBannerComponent } from './service-categories-applied-banner.component';

export interface RatesValue {
  rates: RateValue[];
  /** They can be offered as they stand. */
  status: boolean;
}

type NewRate = Partial<RateRecord> & { amount: Dollars | string | null };

const changeMs = 200;
const noCategories = {
  defaultBudgetSupportTypes: [] as ServiceCategory[],
  availableBudgetSupportTypes: [] as ServiceCategory[],
};

/** The rates of an offer. */
@Component({
  selector: 'app-agreement-rates-form',
  imports: [
    BannerComponent,
    ButtonComponent,
    HeadingComponent,
    IonIcon,
    NdisPriceLimitAlertComponent,
    RateAmountComponent,
    RateScheduleComponent,
    ServiceCategoriesAppliedBannerComponent,
    SupportServiceTypesComponent,
  ],
  templateUrl: './agreement-rates-form.component.html',
  styleUrl: './agreement-rates-form.component.scss',
})
export class AgreementRatesFormComponent implements OnInit {
  private readonly agreementsService = inject(AgreementsService);
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly overlays = inject(OverlaysService);
  private readonly makePrice = injectRatePrice();
  private readonly editing = new SingleFlight();

  readonly agreement = input.required<OfferedAgreement>();
  readonly workerProfile = input<OwnWorkerProfile>();
  /** What the worker entered before. */
  readonly previous = input<RateValue[]>();
  /** Every fault is to be seen. */
  readonly hasSubmitted = input(false);
  readonly shouldShowBudgetSupportTypeInformation = input(false);
  readonly valueChange = output<RatesValue>();

  private readonly amounts = viewChildren(RateAmountComponent);
  private readonly entries = signal<RateEntry[]>([]);
  protected readonly shown = computed(() => this.entries().filter(({ rate }) => !rate().destroy));
  protected readonly isLoaded = signal(false);
  /** The list began with the rates of the worker's profile. */
  private readonly isPrefilled = signal(false);
  protected readonly shouldShowIndicativeRatesBanner = computed(() => this.isPrefilled() && this.shown().length > 0);
  protected readonly categories = signal(noCategories);
  private readonly isMigrationUser = signal(false);

  protected readonly priceLimitAlertData = computed(() => {
    const { uuid, otherUser, grandfatheredAt } = this.agreement();
    return {
      agreementType: 'Standard',
      agreementId: uuid,
      clientId: otherUser.uuid,
      legacyAgreement: !!grandfatheredAt,
      workerType: (this.workerProfile()?.myType ?? []).join(','),
    };
  });

  /** For clients whose agreements are older than the categories. */
  protected readonly newCategories = computed(() => {
    const { availableBudgetSupportTypes } = this.categories();
    const used = (this.agreement().agreementRates ?? []).flatMap(({ budgetSupportTypes }) => budgetSupportTypes ?? []);
    const specialised = availableBudgetSupportTypes.filter(({ isAdminOnlyType }) => isAdminOnlyType);
    const hasUnused = specialised.some(({ id }) => used.every(category => category.id !== id));
    const isShown = this.isMigrationUser() && (!used.length || hasUnused);
    return isShown ? { specialised, hasUnused, isAnyUsed: used.length > 0 } : undefined;
  });

  constructor() {
    effect(() => {
      if (this.hasSubmitted()) untracked(() => this.shown().forEach(({ amount }) => amount.markAsTouched()));
    });
  }

  async ngOnInit(): Promise<void> {
    if (this.shouldShowBudgetSupportTypeInformation()) await this.loadCategories();
    for (const rate of this.firstRates()) this.add(rate);
    this.isLoaded.set(true);
    this.emitValueChange();
  }

  /** Waits for the prices that are under way. False when one of them doesn't come, which the person has been told. */
  async settled(): Promise<boolean> {
    return (await Promise.all(this.shown().map(({ price }) => price.settled()))).every(Boolean);
  }

  protected addRate(): Promise<void> {
    return this.editing.run(async () => {
      const details = await this.edit({
        budgetSupportTypes: this.categories().defaultBudgetSupportTypes,
        isNewRate: true,
      });
      if (!details) return;
      const { rateCents, displaySegment, ...rate } = details;
      const entry = this.add({ ...rate, amount: dollarsIn(centsIn(rateCents)) });
      this.report(entry, displaySegment);
      // By then the editor has gone, and the focus has come back from it.
      await pause(500);
      // An alert may have it by now, or the field into which the person types already.
      const isElsewhere = entry.price.state() === 'failed' || focusedElement()?.matches('input, textarea');
      if (!isElsewhere) this.amounts().at(-1)?.focus();
    });
  }

  protected editRate(entry: RateEntry): Promise<void> {
    return this.editing.run(async () => {
      const { rateName, rateDescription, flatRate, rateSchedule, budgetSupportTypes } = entry.rate();
      const details = await this.edit({
        rateCents: entry.amount.value,
        netRate: entry.price.answer()?.rateWithFee,
        rateName,
        rateDescription,
        flatRate,
        rateSchedule,
        budgetSupportTypes,
      });
      if (!details) return;
      const { rateCents, displaySegment, showCapRateBanner: _, ...changes } = details;
      entry.rate.update(rate => ({ ...rate, ...changes }));
      entry.amount.setValue(rateCents);
      this.report(entry, displaySegment);
    });
  }

  protected removeRate(entry: RateEntry): void {
    if (entry.rate().id) entry.remove();
    else this.entries.update(entries => entries.filter(other => other !== entry));
    if (!this.shown().length) this.isPrefilled.set(false);
    this.emitValueChange();
  }

  protected valueOf({ rate, amount, price }: RateEntry): RateValue {
    const record = rate();
    const areCategoriesShown = this.shouldShowBudgetSupportTypeInformation() && record.budgetSupportTypes.length > 0;
    const limit = limitOf(price.answer(), !areCategoriesShown);
    return {
      ...record,
      ...limit,
      rateCents: amount.value,
      showCapRateBanner: !record.flatRate && limit.exceedCapRate,
    };
  }

  private async loadCategories(): Promise<void> {
    const { job, otherUser } = this.agreement();
    try {
      this.categories.set(await this.agreementsService.getBudgetSupportTypes(job?.id ?? null, otherUser.id));
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Error fetching budget support types. Please try again later.');
    }
    void this.checkMigration();
  }

  private async checkMigration(): Promise<void> {
    const { id } = this.agreement().otherUser;
    try {
      this.isMigrationUser.set(await this.agreementsService.checkIfClientIsBudgetMigrationUser(id));
    } catch (failure) {
      const what = 'Error whilst checking if client was part of the migrating existing agreement cohort';
      console.error(what, describeFailure(failure));
    }
  }

  /** What the worker entered before, what was agreed, or what the worker's profile says. */
  private firstRates(): NewRate[] {
    const previous = this.previous();
    if (previous) return previous.map(rate => ({ ...rate, amount: rate.rateCents }));
    const { id, status, agreementRates } = this.agreement();
    if (id && !isNew(status)) {
      return (agreementRates ?? []).map(({ rateCents, budgetSupportTypes, ...rate }) => ({
        ...rate,
        budgetSupportTypes: budgetSupportTypes ?? [],
        amount: dollarsIn(rateCents),
      }));
    }
    const indicative = this.workerProfile()?.rates ?? [];
    this.isPrefilled.set(indicative.length > 0);
    return indicative.map(({ rateName, rateDescription, flatRate, rateSchedule, dollars }) => ({
      rateName: inWords(rateName ?? ''),
      rateDescription,
      flatRate: !!flatRate,
      rateSchedule: rateSchedule as RateSchedule | null,
      amount: dollars ? Number(dollars.replace(/[^\d.]/g, '')) : null,
    }));
  }

  private add({ amount, budgetSupportTypes, ...rate }: NewRate): RateEntry {
    const record: RateRecord = {
      id: rate.id ?? null,
      tempRateId: rate.tempRateId ?? (rate.id ? '' : crypto.randomUUID()),
      rateName: rate.rateName ?? '',
      rateDescription: rate.rateDescription ?? null,
      flatRate: !!rate.flatRate,
      rateSchedule: rate.rateSchedule ?? null,
      budgetSupportTypes: budgetSupportTypes?.length ? budgetSupportTypes : this.categories().defaultBudgetSupportTypes,
      destroy: !!rate.destroy,
    };
    const entry = new RateEntry(record, amount, entry =>
      this.makePrice(
        () => this.question(entry),
        () => this.emitValueChange(),
      ),
    );
    this.entries.update(entries => [...entries, entry]);
    entry.amount.valueChanges.subscribe(() => {
      entry.price.ask(changeMs);
      this.emitValueChange();
    });
    if (!record.destroy) entry.price.ask(0);
    return entry;
  }

  private question({ rate, amount }: RateEntry): PriceQuestion {
    const { rateSchedule, budgetSupportTypes } = rate();
    const { otherUser, grandfatheredAt, job } = this.agreement();
    if (amount.invalid) return undefined;
    const areCategoriesUsed = this.shouldShowBudgetSupportTypeInformation() && budgetSupportTypes.length > 0;
    return {
      baseRate: Number(amount.value),
      consumerId: otherUser.id,
      grandfatheredAt,
      timeAndPlace: { rateSchedule: rateSchedule ?? EMPTY_RATE_SCHEDULE },
      ...(areCategoriesUsed
        ? { budgetSupportTypes: budgetSupportTypes.map(({ id }) => id), postedJobId: job?.id ?? null }
        : {}),
    };
  }

  private async edit(rate: InputsOf<RateDetailsComponent>): Promise<RateDetails | undefined> {
    const { otherUser, job, grandfatheredAt } = this.agreement();
    const closed = this.modalDialogService.addDialogToQueue({
      component: RateDetailsComponent,
      cssClass: 'fullpage-modal',
      componentProps: {
        priceLimitAlertData: this.priceLimitAlertData(),
        minimumHourlyRate: MINIMUM_AGREEMENT_RATE,
        availableBudgetSupportTypes: this.categories().availableBudgetSupportTypes,
        postedJobId: job?.id ?? null,
        agreementGrandfatheredAt: grandfatheredAt ?? null,
        consumerId: otherUser.id,
        consumerUuid: otherUser.uuid,
        supportProviderUuid: this.workerProfile()?.user.uuid,
        ...rate,
      },
    });
    return (await lastValueFrom(closed, { defaultValue: undefined }))?.data;
  }

  private report(entry: RateEntry, isChanged: boolean): void {
    if (isChanged) {
      const data = { ...this.priceLimitAlertData(), rate: this.valueOf(entry) };
      this.agreementsService.agreementSegmentCall(EventTrackingEnum.SP_RATE_DETAILS_UPDATED, data);
    }
    this.emitValueChange();
  }

  private emitValueChange(): void {
    const shown = this.shown();
    const isReady = (entry: RateEntry) => entry.isValid() && entry.price.state() !== 'asked';
    this.valueChange.emit({
      rates: this.entries().map(entry => this.valueOf(entry)),
      status: shown.length > 0 && shown.every(isReady),
    });
  }
}
