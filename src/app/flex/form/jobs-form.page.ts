import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { describeFailure, GraphQlErrorCode, hasGraphQlErrorCode, reasonIn, refusalWords } from '@core/api';
import { showFieldRefusals } from '@core/api/field-refusals';
import { type DateTime, dateText, fromDayText, hoursFromNow, instantOf, now, onDevice, writeDate } from '@core/dates';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import type { FeatureFlags } from '@core/flags/feature-flag.facade';
import { notPosted } from '@domains/jobs/job-notices';
import { injectTellPosted } from '@domains/jobs/job-posted';
import { BasePage } from '@core/overlays/base-page';
import { notice } from '@core/overlays/plain-alerts';
import { fillInFields } from '@core/overlays/texts';
import { PostJobsService } from '@domains/post-jobs/post-jobs.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { AuthService } from '@core/session';
import { SoftBanService } from '@core/soft-ban/soft-ban.service';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { NavController } from '@ionic/angular/nav-controller';
import {
  type SuburbChoice,
  SuburbSelectorModalInputComponent,
} from '@shared/auto-complete/suburb-selector-modal-input.component';
import { BannerComponent } from '@shared/banner/banner.component';
import { TimeComponent } from '@shared/date-fields/time.component';
import { fillUntouched } from '@shared/forms/fill-untouched';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { InputComponent } from '@shared/input/input.component';
import { NumericInputComponent } from '@shared/numeric-input/numeric-input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import { getFlexServiceDefinitions } from '@shared/worker-services/service-definitions';
import { WorkerServicesComponent } from '@shared/worker-services/worker-services.component';
import type { FlexJobCreateUpdateInput } from '../flex-jobs.generated';
import { FlexJobsService, type SessionPrefill } from '../flex-jobs.service';
import {
  PrefillLmjInfoFromSessionBannerComponent,
  PrefillLmjInfoFromSessionBannerStatus,
} from '../pieces/prefill-lmj-info-from-session-banner.component';

const segment = AnalyticsServicesNameEnum.SEGMENT_SERVICE;
/** Hours from which on a start is far enough ahead. */
const soonest = 4;
/** Fields, by the names under which the back end refuses them. */
const errorMessageKeyMapping = { 'Start time': 'start_time' };

/** A client asks for help within two days. */
@Component({
  selector: 'app-flex-job-form',
  imports: [
    BannerComponent,
    InputComponent,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    NumericInputComponent,
    PrefillLmjInfoFromSessionBannerComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    StepFrame,
    SuburbSelectorModalInputComponent,
    TimeComponent,
    WorkerServicesComponent,
  ],
  templateUrl: './jobs-form.page.html',
  styleUrl: './jobs-form.page.scss',
})
export class JobsFormPage extends BasePage {
  private readonly flexJobsService = inject(FlexJobsService);
  private readonly postJobsService = inject(PostJobsService);
  private readonly softBanService = inject(SoftBanService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly submitStep = injectSubmitStep();
  private readonly showFirstError = injectShowFirstError();
  private readonly tellPosted = injectTellPosted();

  private readonly home = inject(AuthService).getUser()?.custom;
  /** Of the session for which the job seeks somebody else. */
  private readonly derivedUniqueId = this.route.queryParamMap.get('derivedUniqueId') || undefined;

  protected readonly genders = ['Female', 'Male'];
  protected readonly minutes = [0, 15, 30, 45];
  protected readonly dayOptions = [0, 1, 2].map(days => {
    const day = now().plus({ days });
    const name = ['Today (4 or more hours from now)', 'Tomorrow'][days] ?? writeDate(day, 'EEEE');
    return { id: dateText(day, 'daySent'), name };
  });
  protected readonly prefillLmjInfoFromSessionContext = signal({
    hasBeenLoadedAtLeastOnce: false,
    bannerStatus: PrefillLmjInfoFromSessionBannerStatus.PREFILL,
  });

  protected readonly form = this.fb.nonNullable.group({
    title: ['', [Validators.required, Validators.minLength(6)]],
    job_description: ['', [Validators.required, Validators.minLength(10)]],
    consumer_description: [''],
    suburb: this.fb.nonNullable.group({
      idx: [this.home?.post_code_geo_id ? String(this.home.post_code_geo_id) : '', Validators.required],
      txt: [this.home?.suburb ?? ''],
    }),
    gender: [''],
    basic_search: [[] as string[]],
    start_date: ['', Validators.required],
    start_time: ['', Validators.required],
    duration: [4, [Validators.required, Validators.min(1), Validators.max(24)]],
  });

  constructor() {
    super();
    const { start_date, start_time } = this.form.controls;
    // What the back end had against the time may have been the day.
    start_date.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => start_time.updateValueAndValidity());
    void this.prefillLmjInfoFromSession();
    void this.tellStarted();
  }

  protected suburbChanged(suburb: SuburbChoice): void {
    this.form.controls.suburb.setValue({ idx: suburb.idx, txt: suburb.txt });
  }

  protected cancel(): void {
    void this.navController.navigateBack('tabs/jobs');
  }

  protected closePrefillLMJBanner(): void {
    this.prefillLmjInfoFromSessionContext.update(context => ({ ...context, hasBeenLoadedAtLeastOnce: false }));
  }

  protected async prefillLmjInfoFromSession(): Promise<void> {
    if (!this.derivedUniqueId) return;
    this.closePrefillLMJBanner();
    let { bannerStatus } = this.prefillLmjInfoFromSessionContext();
    try {
      const session = await this.flexJobsService.fetchLastMinuteJobInfoFromSession(this.derivedUniqueId);
      if (session) bannerStatus = this.fill(session);
    } catch (failure) {
      console.error('The form was not filled from the session:', describeFailure(failure));
      bannerStatus = PrefillLmjInfoFromSessionBannerStatus.ERROR;
    }
    this.prefillLmjInfoFromSessionContext.set({ hasBeenLoadedAtLeastOnce: true, bannerStatus });
  }

  protected process(): Promise<void> {
    return this.submitStep({
      check: () => {
        this.form.markAllAsTouched();
        return this.form.valid;
      },
      incomplete: () => this.tellInvalid(),
      save: () => this.post(),
      then: () => {},
      refused: failure => this.showErrors(failure),
    });
  }

  /** The session knows better than the form's first values; what it doesn't say stays. */
  private fill(session: SessionPrefill): PrefillLmjInfoFromSessionBannerStatus {
    const start = onDevice(session.startTime);
    const { value } = this.form;
    const offered = getFlexServiceDefinitions().map(({ id }) => id);
    const isWanted = (gender: string) => gender.toLowerCase() === session.gender?.toLowerCase();
    fillUntouched(this.form, {
      title: session.title || value.title,
      duration: session.duration || value.duration,
      consumer_description: session.consumerDescription || value.consumer_description,
      job_description: session.jobDescription || value.job_description,
      // One that the form can't show would keep workers away unseen.
      gender: this.genders.find(isWanted) ?? value.gender,
      start_date: this.getStartDate(start),
      start_time: dateText(this.getStartTime(start), 'picker'),
      basic_search: (session.services ?? []).filter(id => offered.includes(id)),
    });
    return Math.trunc(hoursFromNow(start)) >= soonest
      ? PrefillLmjInfoFromSessionBannerStatus.PREFILL
      : PrefillLmjInfoFromSessionBannerStatus.OUT_OF_RANGE;
  }

  private getStartDate(start: DateTime): string {
    const day = dateText(start, 'daySent');
    return (this.dayOptions.find(({ id }) => id === day) ?? this.dayOptions[0]!).id;
  }

  private getStartTime(start: DateTime): DateTime {
    return start >= now() ? start : now().plus({ hours: 1 }).startOf('hour');
  }

  private setRequestObj(): FlexJobCreateUpdateInput {
    const { duration, gender, suburb, ...answers } = this.form.getRawValue();
    const start = instantOf(dateText(fromDayText(answers.start_date), 'isoDate'), answers.start_time);
    const { source, origin } = this.route.queryParams as Record<string, string | undefined>;
    return {
      action: 'create',
      attributes: {
        title: answers.title,
        jobDescription: answers.job_description,
        consumerDescription: answers.consumer_description,
        startTime: dateText(start, 'lastMinuteSent'),
        endTime: dateText(start.plus({ hours: duration }), 'lastMinuteSent'),
        searchFilter: {
          basicSearch: answers.basic_search,
          suburb,
          advanced: gender ? { gender: gender.toLowerCase() } : {},
        },
        ...(source && { source }),
        ...(origin && { origin }),
        ...(this.derivedUniqueId && { scheduledEventDerivedUniqueId: this.derivedUniqueId }),
      },
    };
  }

  private async post(): Promise<void> {
    const job = await this.flexJobsService.createLastMinuteJob(this.setRequestObj());
    if (!job) throw new Error('The back end gave no job');
    const flags = this.route.data['featureFlags'] as FeatureFlags;
    this.tellPosted(job, !!flags[FeatureFlagKey.ACTIVATION_RENAMING_GA4_SEGMENT_EVENTS]);
    void this.tellCompleted(job.id);
    // The job takes the form's place: nobody comes back to post it again.
    await this.navController.navigateForward(['/flex/jobs', job.status?.clientStatus ?? 'open', 'consumer', job.id], {
      queryParams: this.createQueryParams(),
      replaceUrl: true,
    });
  }

  private createQueryParams() {
    return this.derivedUniqueId ? { source: 'calendar' } : undefined;
  }

  private async showErrors(failure: unknown): Promise<void> {
    if (hasGraphQlErrorCode(failure, GraphQlErrorCode.ACTOR_SUSPENDED)) return this.softBanService.openSoftBanModal();
    if (hasGraphQlErrorCode(failure, GraphQlErrorCode.VALIDATION_ERROR)) {
      const isShown = showFieldRefusals(failure, this.form, errorMessageKeyMapping);
      this.showFirstError();
      return this.tellInvalid(isShown ? undefined : refusalWords(failure));
    }
    await this.overlays.tellFailure(failure, reasonIn(failure) ?? notPosted(failure));
  }

  private async tellInvalid(words = fillInFields): Promise<void> {
    await this.overlays.alert(notice('Invalid Job', words));
  }

  private async tellStarted(): Promise<void> {
    const isPlanned = await this.postJobsService.checkSeekerSegmentTrackingPlanFeatureFlag();
    if (!isPlanned) return this.analytics.track('client_lastminute_jobpost_started', {}, segment);
    const properties = { job_type: 'last minute job', event_id: this.derivedUniqueId };
    this.analytics.track(EventTrackingEnum.JOBPOST_STARTED, properties, segment);
  }

  private async tellCompleted(jobId: string): Promise<void> {
    if (!(await this.postJobsService.checkSeekerSegmentTrackingPlanFeatureFlag()))
      return this.analytics.track('client_last minute_jobpost_completed', { jobId }, segment);
    const properties = { job_type: 'last minute job', job_id: jobId, event_id: this.derivedUniqueId };
    this.analytics.track(EventTrackingEnum.JOBPOST_COMPLETED, properties, segment);
  }
}
