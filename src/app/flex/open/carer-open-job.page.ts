import { Component, computed, effect, ElementRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { MAXIMUM_AMOUNT, MINIMUM_AGREEMENT_RATE, rateAmountValidators } from '@domains/agreements/agreement-record';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { limitOf } from '@domains/agreements/price-limit';
import {
  describeFailure,
  GraphQlErrorCode,
  graphQlErrorsOf,
  hasGraphQlErrorCode,
  reasonIn,
  refusalWords,
} from '@core/api';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { BasePage } from '@core/overlays/base-page';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { tellDropped } from '@core/util/dropped-press';
import { injectIntoSight } from '@core/util/into-sight';
import { Latest } from '@core/util/latest';
import { centsIn } from '@core/util/money';
import { SingleFlight } from '@core/util/single-flight';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { fillUntouched } from '@shared/forms/fill-untouched';
import { InputComponent } from '@shared/input/input.component';
import { DollarsPipe } from '@shared/money/dollars.pipe';
import {
  type LimitedRate,
  NdisPriceLimitAlertComponent,
} from '@shared/ndis-price-limit-alert/ndis-price-limit-alert.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { debounceTime } from 'rxjs';
import type { FlexMatchAttributes } from '../flex-jobs.generated';
import { FlexJobsService } from '../flex-jobs.service';
import { HourlyRatePipe } from '../pieces/hourly-rate.pipe';
import { FlexJobSummaryComponent } from '../summary/flex-job-summary.component';
import { injectOpenJob } from './open-job';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';

const { SEGMENT_SERVICE } = AnalyticsServicesNameEnum;

const statusAfter = { offer: 'offered', decline: 'declined', withdraw: 'pending' } as const;
type Action = keyof typeof statusAfter;

/** A worker reads a Last Minute job, and makes an offer for it or not. */
@Component({
  selector: 'app-carer-open-job',
  imports: [
    NotLoadedComponent,
    BannerComponent,
    ButtonComponent,
    DollarsPipe,
    FlexJobSummaryComponent,
    HourlyRatePipe,
    InputComponent,
    IonIcon,
    IonInput,
    IonTextarea,
    NdisPriceLimitAlertComponent,
    ReactiveFormsModule,
    StepFrame,
  ],
  templateUrl: './carer-open-job.page.html',
  styleUrls: ['../flex-job.scss', './carer-open-job.page.scss'],
})
export class CarerOpenJobPage extends BasePage {
  private readonly agreementsService = inject(AgreementsService);
  private readonly flexJobsService = inject(FlexJobsService);
  private readonly jobsService = inject(JobsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  private readonly bringIntoSight = injectIntoSight();
  protected readonly openJob = injectOpenJob('carer');
  private readonly flight = new SingleFlight();
  private readonly latestRate = new Latest();

  protected readonly minimumRate = MINIMUM_AGREEMENT_RATE;
  protected readonly job = this.openJob.record.value;
  protected readonly showOfferBlock = signal(false);
  private offerClosedAt = 0;
  /** A visit counts once, however often the worker comes back to the page. */
  private isReported = false;
  private readonly top = viewChild<ElementRef<HTMLElement>>('top');
  private readonly offerBlock = viewChild<ElementRef<HTMLElement>>('offerBlock');
  protected readonly shouldShowBudgetSupportTypeInformation = signal(false);
  protected readonly preview = signal<LimitedRate & { rateWithFee?: number | null; exceedCapRate?: boolean }>({});
  /** What is known belongs to the amount that stood there before. */
  protected readonly isCalculating = signal(false);
  protected readonly form = this.fb.nonNullable.group({
    comment: ['', Validators.required],
    rate: ['', rateAmountValidators(false)],
  });

  /** Of the job and of the worker's offer for it. */
  private readonly status = computed(() => {
    const { clientStatus, workerStatus } = this.job()?.status ?? {};
    return this.job() && `${clientStatus} ${workerStatus}`;
  });
  protected readonly isClosed = computed(() => {
    const { status, workerFields } = this.job() ?? {};
    if (status?.workerStatus === 'accepted') return false; // and led to their booking
    const canReply = status?.workerStatus !== 'pending' || !!workerFields?.allowActions?.reply;
    return status?.clientStatus !== 'open' || !canReply;
  });
  protected readonly canAnswer = computed(() => {
    const { userHasBlocked, userIsBlocked, allowActions } = this.job()?.workerFields ?? {};
    const isPending = this.job()?.status?.workerStatus === 'pending';
    return isPending && !userHasBlocked && !userIsBlocked && !!allowActions?.reply && !!allowActions.decline;
  });
  protected readonly priceLimitAlertData = computed(() => {
    const { client, workerFields } = this.job() ?? {};
    const profile = workerFields?.match?.user?.profile;
    return {
      agreementType: 'LMJ',
      agreementId: workerFields?.agreement?.id,
      clientId: client?.id,
      legacyAgreement: false,
      workerType: profile && 'myType' in profile ? [profile.myType].flat().join(',') : undefined,
    };
  });

  constructor() {
    super();
    const { valueChanges } = this.form.controls.rate;
    valueChanges.pipe(takeUntilDestroyed()).subscribe(() => {
      this.latestRate.drop();
      this.isCalculating.set(true);
      if (this.form.controls.rate.invalid) this.preview.set({});
    });
    // "Send offer" takes what stands in the field, however quickly it is pressed.
    valueChanges.pipe(debounceTime(500), takeUntilDestroyed()).subscribe(() => void this.getCalculatedRate());

    let statusBefore: string | undefined;
    effect(() => {
      const status = this.status();
      if (statusBefore && status !== statusBefore) this.bringIntoSight(() => this.top()?.nativeElement, 'start');
      statusBefore = status;
    });
    effect(() => {
      const amount = this.job()?.workerFields?.match?.amount;
      if (amount) fillUntouched(this.form, { rate: amount });
    });
  }

  ionViewWillEnter(): void {
    this.openJob.follow();
    void this.open();
  }

  protected readonly open = async (): Promise<void> => {
    await this.openJob.record.load();
    const job = this.job();
    if (!job || this.isReported) return;
    this.isReported = true;
    this.analytics.page('posted_job', { posted_job_uuid: job.uuid }, SEGMENT_SERVICE);
    this.analytics.track(EventTrackingEnum.JOB_VIEWED, { job_id: String(job.id) }, SEGMENT_SERVICE);
    if (job.client) await this.checkBudget(job.client.id);
  };

  ionViewWillLeave(): void {
    this.openJob.leave();
  }

  protected amountError(): string {
    const { rate } = this.form.controls;
    if (!rate.value) return 'Please enter the offer amount.';
    if (rate.hasError('pattern')) return 'Provide a numeric value';
    return Number(rate.value) > MAXIMUM_AMOUNT
      ? 'Amount must be less than $10,000.'
      : `Offer a minimum rate of $${this.minimumRate} for active support under our terms of use. `;
  }

  protected rateData() {
    return { ...this.preview(), rateCents: this.form.value.rate };
  }

  /** Only the answer to what stands in the field counts. */
  protected async getCalculatedRate(): Promise<void> {
    const { client, location, timestamps } = this.job() ?? {};
    if (this.form.controls.rate.invalid) return;
    const rates = {
      baseRate: Number(this.form.value.rate),
      consumerId: client?.id,
      timeAndPlace: {
        startTime: timestamps?.startTime,
        endTime: timestamps?.endTime,
        postCodeGeoId: location?.postCodeGeoId,
      },
    };
    try {
      const answer = await this.latestRate.ask(() => this.jobsService.getLMJRates(rates));
      if (!answer) return;
      this.preview.set(limitOf(answer));
      this.isCalculating.set(false);
    } catch (failure) {
      this.preview.set({});
      console.error('Nobody knows what is left of the rate:', describeFailure(failure));
    }
  }

  protected offer(): Promise<void> {
    const { comment, rate } = this.form.getRawValue();
    const amount = Number(rate);
    this.form.markAllAsTouched();
    if (!comment.trim()) return this.refuse('Please type a response');
    if (!(amount >= 1)) return this.refuse('Please enter valid offer amount');
    if (amount < this.minimumRate) {
      const words = `The current minimum rate is $${this.minimumRate} based on our terms of use. Please update your offer.`;
      return this.refuse(words);
    }
    return this.answer('offer', { comment, rateOffer: centsIn(rate) });
  }

  protected startOffer(): void {
    this.showOfferBlock.set(true);
    this.bringIntoSight(() => this.offerBlock()?.nativeElement, 'start');
  }

  protected closeOffer(): void {
    this.showOfferBlock.set(false);
    this.offerClosedAt = Date.now();
  }

  /** Nothing takes it back, and a second press on "Cancel" may land here. */
  protected decline(): Promise<void> | void {
    if (Date.now() - this.offerClosedAt < 1000) return tellDropped('"Decline Job"', 'the offer has only just closed');
    return this.answer('decline');
  }

  protected withdraw(): Promise<void> {
    return this.showConfirmationPopover(
      {
        header: { text: 'Withdraw Offer?', level: 'h4' },
        description: [
          'It will be deleted and removed from the client’s offer list.',
          'There is no penalty for withdrawing an offer that has not been accepted.',
        ],
        buttons: [
          { text: 'Cancel', type: 'outline', handler: () => this.overlays.closePopover() },
          { text: 'Withdraw Offer', handler: () => this.overlays.closePopover(true) },
        ],
      },
      ({ data }) => void (data && this.answer('withdraw')),
    );
  }

  protected close(): void {
    void this.navController.navigateRoot('/tabs/jobs');
  }

  private async refuse(words: string): Promise<void> {
    await this.overlays.alert(notice('Invalid Offer', words));
  }

  private answer(action: Action, flexMatchAttributes?: FlexMatchAttributes): Promise<void> {
    return this.flight.run(async () => {
      const request = { id: String(this.openJob.id), action, ...(flexMatchAttributes && { flexMatchAttributes }) };
      const isGiven = ({ status, workerFields }: Partial<PostedJob> = {}) =>
        status?.workerStatus === statusAfter[action] &&
        (!flexMatchAttributes || centsIn(workerFields?.match?.amount ?? '') === flexMatchAttributes.rateOffer);
      try {
        await this.overlays.busy('Loading...', async () => {
          const { record } = this.openJob;
          if (!(await record.answer(() => this.flexJobsService.flexJobWorkerAction(request), isGiven))) return;
          this.showOfferBlock.set(false);
          this.form.markAsPristine();
          await record.load();
        });
      } catch (failure) {
        await this.tell(failure, action === 'offer');
      }
    });
  }

  private async tell(failure: unknown, isOffer: boolean): Promise<void> {
    if (isOffer && hasGraphQlErrorCode(failure, GraphQlErrorCode.ACTOR_SUSPENDED))
      return void this.navController.navigateRoot('/');
    // Others were quicker, or the client has decided: the page says which.
    const news = this.openJob.record.load();
    if (graphQlErrorsOf(failure).length) await news;
    const refusal = refusalWords(failure);
    if (this.job()?.status?.workerStatus === 'accepted') {
      const words = `${this.job()?.client?.truncatedName} has accepted your offer and will send through the address shortly.`;
      await this.overlays.alert(notice('Job Booked', words));
    } else if (hasGraphQlErrorCode(failure, GraphQlErrorCode.TARGET_SUSPENDED)) {
      const advice = isOffer ? ' Please try responding to another job posting.' : '';
      const message = `This job is no longer available.${advice}`;
      await this.overlays.tellFailure(failure, { header: 'Job unavailable', message });
    } else if (refusal) await this.refuse(refusal);
    else await this.overlays.tellFailure(failure, reasonIn(failure) ?? actionFailed);
  }

  private async checkBudget(clientId: string): Promise<void> {
    try {
      const isEnabled = await this.agreementsService.checkIfClientIsBudgetSupportFeatureEnabled(clientId);
      this.shouldShowBudgetSupportTypeInformation.set(isEnabled);
    } catch (failure) {
      console.error('Checking if client is budget user failed.', describeFailure(failure));
    }
  }
}
