import { Component, computed, inject, input } from '@angular/core';
import {
  type AgreementRate,
  clientFeeOf,
  type EditableAgreement,
  ZELVO_SUPPORT_PROVIDER_FEE,
} from '@domains/agreements/agreement-record';
import type { AgreementSupportTerms } from '@domains/agreements/agreements.service';
import { AppConfig } from '@core/config/app-config';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { AuthService } from '@core/session';
import { isDeepEqual } from '@core/util/equality';
import { toDollars } from '@core/util/money';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { RateScheduleComponent } from '../rate-schedule/rate-schedule.component';
import { SupportServiceTypesComponent } from '../forms/support-service-types.component';
import { ProposedChangeComponent } from './proposed-change.component';
import {
  agreementSupportTitles,
  amendInfoForAgreement,
  amendTerms,
  ratesBeside,
  scheduleOf,
  type SupportTermTexts,
} from './shown-agreement';

const aboutCategories =
  'All rates are linked to 1 or more service categories. Service categories are designed to align with NDIS support categories, to streamline payment processing.';

/** What the two have agreed on, or may agree on: service, times, prices and terms. */
@Component({
  selector: 'app-agreed-terms',
  imports: [
    BannerComponent,
    ButtonComponent,
    HeadingComponent,
    IonIcon,
    ProposedChangeComponent,
    RateScheduleComponent,
    SupportServiceTypesComponent,
  ],
  templateUrl: './agreed-terms.component.html',
  styleUrl: './agreed-terms.component.scss',
})
export class AgreedTermsComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly utility = inject(UtilityService);
  private readonly navController = inject(NavController);
  protected readonly isClient = inject(AuthService).userIs('consumer');

  /** As the back end has it, with the changes that are pending. */
  readonly agreement = input.required<EditableAgreement>();
  readonly terms = input<AgreementSupportTerms | null>();
  readonly feePercentage = input<number>();
  readonly isOpen = input(false);
  readonly shouldShowBudgetSupportTypeInformation = input(false);
  readonly hasNoSessions = input(false);
  readonly isTravelWithoutFee = input(false);

  protected readonly shown = computed(() => amendInfoForAgreement(this.agreement(), this.isClient));
  /** What holds until the client answers; only then are there two versions to tell apart. */
  protected readonly standing = computed(() =>
    this.isClient && this.agreement().status === 'agreement_amended' && this.agreement().agreementAmendment
      ? this.agreement()
      : undefined,
  );
  protected readonly schedule = computed(() => scheduleOf(this.shown()));
  protected readonly standingSchedule = computed(() => this.standing() && scheduleOf(this.standing()!));
  protected readonly rates = computed(() => ratesBeside(this.shown().agreementRates, this.standing()?.agreementRates));
  protected readonly travel = computed(() => this.travelOf(this.shown()));
  protected readonly standingTravel = computed(() => this.standing() && this.travelOf(this.standing()!));
  protected readonly displayBaseRate = computed(
    () => this.isClient && ['initiated', 'offer_amended', 'agreement_amended'].includes(this.agreement().status),
  );

  protected readonly agreementSupportObjects = computed(() => {
    const terms = this.terms();
    if (!terms) return [];
    const shown = amendTerms(terms, this.agreement().status, this.isClient);
    const standing: SupportTermTexts | undefined = this.standing() && terms;
    return (Object.keys(agreementSupportTitles) as (keyof SupportTermTexts)[])
      .map(key => ({
        title: agreementSupportTitles[key],
        term: shown[key] || null,
        now: standing && (standing[key] || null),
      }))
      .filter(({ term, now }) => term || now);
  });

  protected readonly setAgreedContent = this.isClient
    ? 'receive support. Plan and manage dates and times in the calendar. '
    : 'provide support. You can update this information at any time by updating the agreement.';
  protected readonly aboutCategories = aboutCategories;
  protected readonly zelvoFee = computed(() =>
    this.isClient ? clientFeeOf(this.agreement()) : ZELVO_SUPPORT_PROVIDER_FEE,
  );

  protected amountOf({ clientNetDollars, workerNetDollars, grossDollars, flatRate }: AgreementRate) {
    return {
      amount: this.isClient ? clientNetDollars : workerNetDollars,
      unit: flatRate ? 'flat rate' : 'per hour',
      base: this.displayBaseRate() && grossDollars,
    };
  }

  protected isAmong(sessions: string[][] | undefined, session: string[]): boolean {
    return !!sessions?.some(other => isDeepEqual(other, session));
  }

  /** Nothing for a rate that doesn't depend on them. */
  protected timesOf({ flatRate, rateSchedule }: AgreementRate): AgreementRate['rateSchedule'] {
    return !flatRate && Object.values(rateSchedule ?? {}).includes(true) ? rateSchedule : null;
  }

  private travelOf({ travelExpenseFlag, perKmRateInDollars }: EditableAgreement) {
    const unit = this.isTravelWithoutFee() ? 'per km*' : 'per km';
    return travelExpenseFlag ? { amount: toDollars(perKmRateInDollars ?? 0), unit } : null;
  }

  protected viewCalendar(): void {
    void this.navController.navigateForward('/event-list');
  }

  protected openServiceCategoryLink(): void {
    void this.utility.openExternalLink(`${AppConfig.links.website}/help_centre/NDIS-support-items/`);
  }

  protected openPricing(): void {
    if (this.isClient) return void this.utility.openExternalLink(`${AppConfig.links.website}/pricing/`);
    const text = `Zelvo fees cover insurance for workers, customer support, and platform improvements.\n\nYou and your clients will agree to an hourly or flat rate. Your client’s Zelvo fee is the agreed rate plus ${this.feePercentage()}%. Your Zelvo fee is the agreed rate minus 10%.`;
    void this.overlays.alert(notice('What are Zelvo fees?', text));
  }
}
