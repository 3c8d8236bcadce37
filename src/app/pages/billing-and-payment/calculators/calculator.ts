import { computed, Directive, ElementRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { describeFailure } from '@core/api';
import { dateText, type DateValue, now } from '@core/dates';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { injectOwnPage } from '@core/routes/own-page';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { injectIntoSight } from '@core/util/into-sight';
import { Latest } from '@core/util/latest';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { TaxAndSuperSyncService } from '../tax-and-super-sync/tax-and-super-sync.service';
import {
  type BackgroundJob,
  BreakdownChannelEnum,
  type CalculationParameters,
  type CalculationType,
  type Figures,
  type FileReady,
  type PaymentsTable,
  SuperAnnuationService,
} from './super-annuation.service';

/** The states of the export, each with the label of its button. */
export const DownloadStatusEnum = {
  DOWNLOAD: 'Download',
  DOWNLOADING: 'Downloading',
  DOWNLOAD_AGAIN: 'Download again',
} as const;
type DownloadStatus = (typeof DownloadStatusEnum)[keyof typeof DownloadStatusEnum];

const kinds = {
  super: {
    channel: BreakdownChannelEnum.SUPER_BREAKDOWN,
    bannerFlag: FeatureFlagKey.TAX_AND_SUPER_SYNC_ADOPTION_BANNER_FEATURE_IN_SUPER_CALCULATOR,
    rate: 11,
  },
  tax: {
    channel: BreakdownChannelEnum.TAX_BREAKDOWN,
    bannerFlag: FeatureFlagKey.TAX_AND_SUPER_SYNC_ADOPTION_BANNER_FEATURE_IN_TAX_CALCULATOR,
    rate: 20,
  },
};

const percentage = [
  Validators.required,
  Validators.min(1),
  Validators.max(50),
  Validators.pattern(/^\d+(\.\d{0,2})?$/),
];

/** The day that the phone shows, such as "2026-07-01". */
export const dayOf = (date: DateValue) => dateText(date, 'isoDate');
export const todayOnPhone = () => dateText(now(), 'isoDate');

const notAfterTo: ValidatorFn = ({ value, parent }: AbstractControl<DateValue>) => {
  const to = dayOf(parent?.get('to_date')?.value as DateValue);
  return to && dayOf(value) > to ? { invalid_date: true } : null;
};

/**
 * What both calculators do: ask for the figures of a range of days, show the table of months once it is ready, and fetch
 * the file with all payments.
 */
@Directive()
export abstract class Calculator {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly analytics = inject(AnalyticsService);
  private readonly featureFlagFacade = inject(FeatureFlagFacade);
  private readonly ownPage = injectOwnPage();
  protected readonly overlays = inject(OverlaysService);
  private readonly superAnnuationService = inject(SuperAnnuationService);
  private readonly taxAndSuperSyncService = inject(TaxAndSuperSyncService);
  protected readonly utility = inject(UtilityService);
  private readonly bringIntoSight = injectIntoSight();
  private readonly showFirstError = injectShowFirstError();
  private readonly calculations = new Latest();
  private readonly exports = new Latest();

  protected readonly type: CalculationType;
  protected readonly today = todayOnPhone();
  readonly form;
  protected readonly from;

  protected readonly figures = signal<Figures | undefined>(undefined);
  protected readonly exportLabel = computed(() => {
    const { amountDue = 0, totalAmountDue = 0 } = this.figures() ?? {};
    return amountDue || totalAmountDue ? this.downloadStatus() : undefined;
  });
  protected readonly paymentDetails = signal<PaymentsTable | undefined>(undefined);
  protected readonly downloadStatus = signal<DownloadStatus>(DownloadStatusEnum.DOWNLOAD);
  protected readonly showDiscoverTaxAndSuperSyncBanner = signal(false);
  /** What the figures were asked with, and the file. */
  private calculated?: CalculationParameters;
  private exported?: CalculationParameters;
  private csvJobDetails?: BackgroundJob;
  private csvDownloadLink = '';

  constructor(isForTax: boolean, fromDate: string) {
    this.type = isForTax ? 'tax' : 'super';
    const { channel, rate } = kinds[this.type];
    const date = (value: string, validators: ValidatorFn[] = []) =>
      new FormControl<string | null>(value, [Validators.required, ...validators]);
    this.form = new FormGroup({
      rate: new FormControl<number | null>(rate, percentage),
      from_date: date(fromDate, [notAfterTo]),
      to_date: date(this.today),
    });
    const { from_date } = this.form.controls;
    this.from = toSignal(from_date.valueChanges, { initialValue: from_date.value });

    this.superAnnuationService
      .getChannelBroadcaster(channel, () => this.requestFileAgain())
      .pipe(takeUntilDestroyed())
      .subscribe(file => this.takeFile(file));
    this.superAnnuationService
      .getChannelBroadcaster(BreakdownChannelEnum.PAYMENT_DETAILS, () => this.requestTableAgain())
      .pipe(takeUntilDestroyed())
      .subscribe(table => this.isAwaited(table) && this.paymentDetails.set(table));
    void this.decideBanner();
  }

  /** After each pick of a date. */
  protected validateDates(): void {
    this.form.controls.from_date.updateValueAndValidity();
  }

  protected async calculate(): Promise<void> {
    if (!(await this.isFormValid())) return;
    this.track('form', `${this.type}_calculator`);
    const parameters = this.getFormattedParams();
    try {
      const figures = await this.calculations.ask(() => this.superAnnuationService.getSuperannuation(parameters));
      if (!figures) return;
      this.figures.set(figures);
      this.calculated = parameters;
      this.downloadStatus.set(DownloadStatusEnum.DOWNLOAD);
      this.bringIntoSight(() => this.element.querySelector('.results'));
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  protected async downloadCsv(): Promise<void> {
    if (!(await this.isFormValid())) return;
    this.track('file_download', `${this.type}_calculator_result`);
    const isHere = this.downloadStatus() === DownloadStatusEnum.DOWNLOAD_AGAIN;
    this.downloadStatus.set(DownloadStatusEnum.DOWNLOADING);
    if (isHere) await this.openFile();
    else await this.requestFile(this.getFormattedParams());
  }

  private isAwaited({ job_id }: Pick<PaymentsTable, 'job_id'>): boolean {
    return this.figures()?.paymentsDataTable?.jobId === job_id;
  }

  private async requestTableAgain(): Promise<void> {
    const figures = this.figures();
    const table = this.paymentDetails();
    if (!figures || !this.calculated || (table && this.isAwaited(table))) return;
    try {
      const again = await this.superAnnuationService.getSuperannuation(this.calculated);
      if (this.figures() === figures) this.figures.set(again);
    } catch (failure) {
      console.error('The table of months was not asked for again:', describeFailure(failure));
    }
  }

  private requestFileAgain(): void {
    const isAwaited = this.downloadStatus() === DownloadStatusEnum.DOWNLOADING;
    if (isAwaited && this.exported) void this.requestFile(this.exported);
  }

  private async requestFile(parameters: CalculationParameters): Promise<void> {
    this.exported = parameters;
    try {
      const job = await this.exports.ask(() => this.superAnnuationService.getDownloadCsvJobDetail(parameters));
      if (!job) return;
      this.csvJobDetails = job;
      if (job.jobCreatedSuccessfully !== false) return;
      this.downloadStatus.set(DownloadStatusEnum.DOWNLOAD);
      await this.overlays.alert(notice('Error', job.errorMessage || 'An error occurred.'));
    } catch (failure) {
      this.downloadStatus.set(DownloadStatusEnum.DOWNLOAD);
      await this.overlays.tellFailure(failure);
    }
  }

  private takeFile({ job_id, url_for_download }: FileReady): void {
    if (!this.csvJobDetails || this.csvJobDetails.jobId !== job_id) return;
    this.csvDownloadLink = url_for_download;
    // After a new calculation the next press is for a file of its own.
    const isAwaited = this.downloadStatus() === DownloadStatusEnum.DOWNLOADING;
    if (isAwaited) this.downloadStatus.set(DownloadStatusEnum.DOWNLOAD_AGAIN);
    // Who has gone on to another page finds it when they come back.
    if (this.ownPage.isOnTop()) void this.utility.openExternalLink(url_for_download);
  }

  private async openFile(): Promise<void> {
    try {
      await this.utility.openExternalLink(this.csvDownloadLink);
    } finally {
      this.downloadStatus.set(DownloadStatusEnum.DOWNLOAD_AGAIN);
    }
  }

  private getFormattedParams(): CalculationParameters {
    const { from_date, to_date, rate } = this.form.getRawValue();
    return { startTime: dayOf(from_date), endTime: dayOf(to_date), rate: Number(rate), type: this.type };
  }

  private async isFormValid(): Promise<boolean> {
    if (this.form.valid) return true;
    this.form.markAllAsTouched();
    this.showFirstError();
    await this.overlays.alert(notice('We found an error', 'Check the info you provided and try again.'));
    return false;
  }

  private track(object_type: string, object: string): void {
    const properties = { ...this.form.getRawValue(), object_type, object };
    this.analytics.track('Clicked', properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }

  private async decideBanner(): Promise<void> {
    const { bannerFlag } = kinds[this.type];
    try {
      if (!(await this.taxAndSuperSyncService.isUserEligibleForTaxAndSuperSync())) return;
      const flags = await this.featureFlagFacade.isFeatureEnabled([bannerFlag]);
      this.showDiscoverTaxAndSuperSyncBanner.set(!!flags[bannerFlag]);
    } catch (failure) {
      console.error('Nobody can tell whether to offer Tax & super sync.', describeFailure(failure));
    }
  }
}
