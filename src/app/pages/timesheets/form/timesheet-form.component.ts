import {
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
  viewChildren,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { refuse } from '@core/api/field-refusals';
import { AppConfig } from '@core/config/app-config';
import { asWritten, backEndZone, dateText, type DateValue, now, onDevice, timezoneUTCOffset } from '@core/dates';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { drawnByNow } from '@core/lists/part-by-part';
import { OverlaysService } from '@core/overlays/overlays.service';
import { UtilityService } from '@core/overlays/utility.service';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { AuthService } from '@core/session';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { isDeepEqual } from '@core/util/equality';
import { Latest } from '@core/util/latest';
import type { Whole } from '@core/util/whole';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { TimeComponent } from '@shared/date-fields/time.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { writeQuietly } from '@shared/forms/value-accessor';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { AttachmentsComponent } from '../attachments/attachments.component';
import { type HealthEntries, HealthOrMoodChangeComponent } from '../health/health-or-mood-change.component';
import type { IncidentReport } from '@domains/timesheets/incident';
import type { TimesheetAttributes } from '@domains/timesheets/timesheets.generated';
import { TimesheetsDialogsService } from '@domains/timesheets/timesheets-dialogs.service';
import type { SupportHours } from '../support-hours';
import { ActivityLogComponent } from './activity-log.component';
import { type AmountsState, computedFieldsFor, refusalIn, unusualLength } from './amounts';
import { periodOf, sentTimes, sessionOf, timesOf } from './form-values';
import { IncidentSectionComponent } from './incident-section.component';
import { NotesBannersComponent } from './notes-banners.component';
import { NotesFieldComponent, RECOMMENDED_SHIFT_NOTE_LENGTH_FOR_HCP } from './notes-field.component';
import { NotesSharingComponent } from './notes-sharing.component';
import { OfferNoticeComponent } from './offer-notice.component';
import { PaymentDetailsComponent } from './payment-details.component';
import { UnsentHoursService } from './unsent-hours.service';

const quietMs = 500;
const keepingMs = 300;
/** From top to bottom. */
const parts = ['title', 'start', 'end', 'travel', 'health', 'notes', 'incident'] as const;
const kilometres = /^\d*(\.\d{1,2})?$/;

const flagKeys = {
  isRoundingTold: FeatureFlagKey.PAYMENTS_ROUNDING_COST_OF_DURATION_RATES,
  hasTravelFee: FeatureFlagKey.PAYMENTS_INCLUDE_ZELVO_FEE_IN_TRANSPORT_COST,
  isIncidentMandatory: '_workers__mandatory_incident_report',
  isIncidentKeptOutOfNotes: 'coordinators_display_incident_text_in_support_hours',
};

/** What stands in the form, photos aside. */
interface Entries extends Pick<SupportHours, 'incidentReport' | 'showIncidentToClient'> {
  values: Record<string, unknown>;
  health?: HealthEntries;
}

/**
 * The hours of one session: entered by the worker, or read by both sides. It saves nothing; the screen around it takes
 * `formattedParams()`. The back end computes every amount.
 */
@Component({
  selector: 'app-timesheets-form',
  imports: [
    ActivityLogComponent,
    AttachmentsComponent,
    ButtonComponent,
    DateComponent,
    HeadingComponent,
    HealthOrMoodChangeComponent,
    IncidentSectionComponent,
    InputComponent,
    IonInput,
    IonSelect,
    IonSelectOption,
    NotesBannersComponent,
    NotesFieldComponent,
    NotesSharingComponent,
    OfferNoticeComponent,
    PaymentDetailsComponent,
    ReactiveFormsModule,
    TimeComponent,
  ],
  templateUrl: './timesheet-form.component.html',
  styleUrl: './timesheet-form.component.scss',
})
export class TimesheetFormComponent {
  private readonly timesheetsService = inject(TimesheetsService);
  private readonly dialogs = inject(TimesheetsDialogsService);
  private readonly featureFlagFacade = inject(FeatureFlagFacade);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly unsentHours = inject(UnsentHoursService);
  private readonly utility = inject(UtilityService);
  private readonly showFirstError = injectShowFirstError();
  private readonly attachments = viewChild(AttachmentsComponent);
  private readonly dates = viewChildren(DateComponent);
  private readonly times = viewChildren(TimeComponent);
  private readonly asking = new Latest();
  private timer?: ReturnType<typeof setTimeout>;
  /** The times or the rate have changed, and no answer has said yet whether their length is unusual. */
  private isLengthNew = false;
  /** Of an unusual length. Who is just picking the next date or time may be about to change it. */
  private readonly warnings = signal<string[]>([]);
  private readonly flagsKnown = this.loadFlags();

  readonly timesheet = input.required<SupportHours>();
  /** The hours are only read. */
  readonly hideEditButtons = input(false);
  readonly isNew = input(false, { transform: booleanAttribute });
  /** The planned session that new hours are logged for. */
  readonly scheduleEventDetail = input<ScheduledEvent>();
  readonly isFormValid = output<boolean>();

  readonly healthOrMoodChangeForm = viewChild(HealthOrMoodChangeComponent);
  /** Photos arrive after the rest, and must not take away what was typed meanwhile. */
  protected readonly loaded = computed(() => this.timesheet(), {
    equal: (one, other) => isDeepEqual(withoutPhotos(one), withoutPhotos(other)),
  });
  /** The hours with the newest amounts and the incident that was reported here. */
  readonly record = linkedSignal<SupportHours>(() => this.loaded());
  readonly amounts = signal<AmountsState>('current');
  readonly flags = signal<Partial<Record<keyof typeof flagKeys, boolean>>>({});

  protected readonly isWorker = inject(AuthService).userIs('carer');
  protected readonly minutes = Array.from({ length: 12 }, (_, index) => index * 5);
  protected readonly latest = dateText(now(), 'picker');

  readonly form = new FormGroup({
    start_date: new FormControl<DateValue>(null, Validators.required),
    start_time: new FormControl<DateValue>(null, Validators.required),
    end_date: new FormControl<DateValue>(null, Validators.required),
    end_time: new FormControl<DateValue>(null, Validators.required),
    agreement_rate_id: new FormControl<string | null>(null, Validators.required),
    shift_notes: new FormControl<string | null>(null, [
      Validators.required,
      Validators.minLength(RECOMMENDED_SHIFT_NOTE_LENGTH_FOR_HCP),
    ]),
    km_travel: new FormControl<string | number | null>(null, Validators.pattern(kilometres)),
    isIncidentRequired: new FormControl<boolean | null>(null),
  });
  protected readonly controls = this.form.controls;
  private readonly values = toSignal(this.form.valueChanges, { initialValue: this.form.value });

  protected readonly rates = computed(() =>
    (this.record().agreement?.agreementRates ?? []).map(({ id, rateCents, flatRate, rateName }) => ({
      id,
      text: `$${(rateCents ?? 0) / 100} (${flatRate ? 'flat rate' : 'per hour'}) - ${rateName}`,
    })),
  );
  /** It stays while the kilometres are changed. */
  protected readonly isTravelSectionVisible = computed(() => {
    const { kmTravelled, agreement } = this.loaded();
    const { ndisAgencyManaged, disablePerKmTravel } = agreement?.otherUser ?? {};
    return !!Number(kmTravelled) || (!!agreement?.travelExpenseFlag && !ndisAgencyManaged && !disablePerKmTravel);
  });
  protected readonly hasHealthSection = computed(() => {
    const { consumer, supportHealthChange } = this.record();
    const isObserved = !!supportHealthChange && !supportHealthChange.noObservation;
    return !!consumer?.isHcpFunded || (this.hideEditButtons() && isObserved);
  });
  /** The worker said that there was one, and hasn't told of it yet. */
  readonly isIncidentMissing = computed(() => {
    const { incidentDate, incidentTime } = this.record().incidentReport ?? {};
    const isAsked = this.flags().isIncidentMandatory && this.values().isIncidentRequired;
    return !!isAsked && !this.record().id && !incidentDate && !incidentTime;
  });
  /** Before the four times are there, nothing has been rounded. */
  readonly isRoundingTold = computed(() => {
    const { start_date, start_time, end_date, end_time, agreement_rate_id } = this.values();
    const hasRate = !!agreement_rate_id || this.record().rate !== '$0.00';
    return !!this.flags().isRoundingTold && hasRate && !!start_date && !!start_time && !!end_date && !!end_time;
  });
  /** The times of saved hours, as they were written. */
  protected readonly written = computed(() => {
    const { deliveredStartTime, deliveredEndTime } = this.record();
    const [start, end] = [asWritten(deliveredStartTime), asWritten(deliveredEndTime)];
    return { start: dateText(start, 'time24'), end: dateText(end, 'time24'), endDate: dateText(end, 'supportHours') };
  });
  /** The back end writes saved hours by its own clock, and people elsewhere must not take it for theirs. */
  protected readonly isBySydney = computed(() => {
    const { id, deliveredStartTime: start } = this.record();
    const { offset } = asWritten(start);
    return !!id && offset === timezoneUTCOffset(backEndZone, onDevice(start)) && offset !== onDevice(start).offset;
  });

  /** All at once, they would keep an old phone from answering. Each stands below the last, which stays where it is. */
  private readonly drawnParts = drawnByNow(() => parts.length);
  protected readonly drawn = computed(() => {
    const count = this.hideEditButtons() ? parts.length : this.drawnParts();
    return new Set(parts.slice(0, count));
  });

  /** Of new hours: what was typed earlier and stands in the form again. */
  protected readonly unsent = signal<Entries | undefined>(undefined);
  private readonly isOver = signal(false);
  private readonly entries = computed((): Entries => {
    const { incidentReport, showIncidentToClient } = this.record();
    const health = this.healthOrMoodChangeForm()?.entries();
    return { values: this.values(), incidentReport, showIncidentToClient, health };
  });

  constructor() {
    this.form.statusChanges.pipe(takeUntilDestroyed()).subscribe(() => this.isFormValid.emit(this.form.valid));
    // Each time that the hours were loaded anew, and each time that their editing begins or ends.
    effect(() => {
      const record = this.loaded();
      const [session, isRead] = [this.scheduleEventDetail(), this.hideEditButtons()];
      untracked(() => this.fill(record, isRead, session));
    });
    effect(() => {
      const warnings = this.warnings();
      if (!warnings.length || [...this.dates(), ...this.times()].some(field => field.isOpen())) return;
      this.warnings.set([]);
      void this.overlays.alert(unusualLength(warnings));
    });
    effect(cleanUp => {
      const entries = this.entries();
      if (!this.isNew() || this.isOver() || !this.isTouched()) return;
      const timer = setTimeout(() => void this.unsentHours.keep(this.place(), entries), keepingMs);
      cleanUp(() => clearTimeout(timer));
    });
    inject(DestroyRef).onDestroy(() => this.forgetQuestions());
  }

  /** Leads to what is missing. For a client with a Home Care Package the health notes have to be right, too. */
  check(): boolean {
    const health = this.healthOrMoodChangeForm()?.healthMonitoringForm;
    health?.markAllAsTouched();
    const isComplete =
      this.drawn().has('incident') &&
      this.form.valid &&
      (!this.record().consumer?.isHcpFunded || !health || health.valid);
    if (isComplete) return true;
    this.form.markAllAsTouched();
    this.showFirstError();
    return false;
  }

  /** What the back end computes the amounts from, and what it saves. The date of an incident tells that there was one. */
  formattedParams(): Whole<Omit<TimesheetAttributes, 'incident'>> {
    const values = this.form.getRawValue();
    const record = this.record();
    const report: IncidentReport = record.incidentReport ?? {};
    const period = periodOf(values, record);
    return {
      ...sentTimes(period),
      agreementId: record.agreement?.id,
      agreementRateId: values.agreement_rate_id,
      shiftNotes: values.shift_notes,
      incidentDate: report.incidentDate || null,
      incidentTime: report.incidentTime,
      incidentLocation: report.incidentLocation,
      incidentWho: report.incidentWho,
      incidentWhat: report.incidentWhat,
      incidentDetail: report.incidentDetail,
      incidentActionsTake: report.incidentActionsTake,
      incidentInjuriesDamage: report.incidentInjuriesDamage,
      incidentStepsPrevent: report.incidentStepsPrevent,
      incidentWitness: report.incidentWitness,
      incidentAlreadyNotified: report.incidentAlreadyNotified,
      showIncidentToClient: record.showIncidentToClient,
      incidentReportToOrg: this.flags().isIncidentMandatory ? report.incidentReportToOrg : null,
      kmTravelled: Number(values.km_travel) || 0,
      id: record.id ?? null,
      scheduledEventUniqueId: sessionOf(period, this.scheduleEventDetail()),
    };
  }

  /** New hours were sent or given up: nobody shall find them again. */
  async forgetEntries(): Promise<void> {
    this.isOver.set(true);
    await this.unsentHours.forget(this.place());
  }

  /** Sends the photos that were added, once the hours are saved. */
  async uploadAttachments(timesheetId: string): Promise<void> {
    await this.attachments()?.upload(timesheetId);
  }

  showTimesheetError(failure: unknown): Promise<void> {
    return this.overlays.tellFailure(failure);
  }

  async reportIncident(): Promise<void> {
    const { start_date, start_time } = this.form.getRawValue();
    const reported = await this.dialogs.reportIncident({
      timesheet: this.record(),
      hideEditButtons: this.hideEditButtons(),
      startDate: dateText(start_date, 'daySent'),
      startTime: dateText(start_time, 'picker') || null,
    });
    if (reported) this.record.update(record => ({ ...record, ...reported }));
  }

  async viewIncidentReport(): Promise<void> {
    await this.dialogs.viewIncident(this.record());
  }

  /** An end that is already there is never overwritten. */
  protected onStartChange(): void {
    const { start_date, start_time, end_date, end_time } = this.controls;
    if (!end_date.value && start_date.value) end_date.setValue(start_date.value);
    if (!end_time.value && start_time.value) end_time.setValue(start_time.value);
    this.recomputeSoon();
  }

  protected recomputeSoon(): void {
    this.forgetQuestions();
    this.warnings.set([]);
    this.isLengthNew = true;
    if (!this.canCompute()) return;
    this.amounts.set('asked');
    this.timer = setTimeout(() => void this.recompute(), quietMs);
  }

  protected onKilometresChange(): void {
    this.forgetQuestions();
    if (this.canCompute()) void this.recompute();
  }

  recomputeAgain(): void {
    void this.recompute();
  }

  protected openNotesHelp(): void {
    void this.utility.openExternalLink(`${AppConfig.links.website}/help_centre/write-shift-notes/`);
  }

  protected async shareNotes(): Promise<void> {
    await this.navController.navigateForward(['/timesheet/shift-notes/view', this.record().id]);
  }

  private fill(record: SupportHours, isRead: boolean, session?: ScheduledEvent): void {
    this.forgetQuestions();
    this.record.set(record);
    this.amounts.set('current');
    const values: ReturnType<typeof this.form.getRawValue> = {
      ...timesOf(record, session),
      agreement_rate_id: record.agreementRateId ?? null,
      shift_notes: record.shiftNote?.description ?? null,
      km_travel: record.kmTravelled || null,
      // Saved hours show their incident, and are not asked for one.
      isIncidentRequired: record.id ? false : null,
    };
    writeQuietly(() => this.form.reset(values));
    // The answer may warn of an unusual length, before anything is changed.
    if (!isRead && this.controls.end_time.value) this.recomputeSoon();
    if (this.isNew()) void this.takeUpUnsent();
  }

  private async takeUpUnsent(): Promise<void> {
    const unsent = await this.unsentHours.find<Entries>(this.place());
    if (!unsent || this.isTouched()) return;
    const { values, incidentReport, showIncidentToClient } = unsent;
    this.unsent.set(unsent);
    this.record.update(record => ({ ...record, incidentReport, showIncidentToClient }));
    this.form.markAsDirty();
    writeQuietly(() => this.form.patchValue(values));
    this.recomputeSoon();
  }

  /** Where the same hours are found again. */
  private place(): string {
    return `new ${this.record().agreement?.id} ${this.scheduleEventDetail()?.derivedUniqueId ?? ''}`;
  }

  private isTouched(): boolean {
    const hasIncident = this.record().incidentReport !== this.loaded().incidentReport;
    // What was typed and deleted again counts, too: what was kept of it has to go.
    return !this.form.pristine || hasIncident || this.healthOrMoodChangeForm()?.healthMonitoringForm.pristine === false;
  }

  private async loadFlags(): Promise<void> {
    const values = await this.featureFlagFacade.isFeatureEnabled(Object.values(flagKeys));
    const known = Object.entries(flagKeys).map(([name, key]) => [name, !!values[key]]);
    this.flags.set(Object.fromEntries(known) as Record<keyof typeof flagKeys, boolean>);
    if (!this.flags().isIncidentMandatory) return;
    this.controls.isIncidentRequired.setValidators(Validators.required);
    this.controls.isIncidentRequired.updateValueAndValidity();
  }

  /** Amounts that belong to other times, another rate or other kilometres are not shown any more. */
  private canCompute(): boolean {
    if (this.hideEditButtons()) return false;
    const { start_date, start_time, end_date, end_time, km_travel } = this.controls;
    const hasTimes = [start_date, start_time, end_date, end_time].every(({ valid }) => valid);
    const canCompute = hasTimes && !km_travel.hasError('pattern');
    if (!canCompute) this.amounts.set('unknown');
    return canCompute;
  }

  private async recompute(): Promise<void> {
    this.amounts.set('asked');
    try {
      const result = await this.asking.ask(async () => {
        await this.flagsKnown;
        const attributes = this.formattedParams();
        const draft = await this.timesheetsService.newTimesheet({ attributes }, this.flags().hasTravelFee);
        if (!draft) throw new Error('No amounts came back');
        return draft;
      });
      if (!result) return;
      const fields = computedFieldsFor(this.flags().hasTravelFee);
      this.record.update(record => ({ ...record, ...this.utility.pickValuesFromObject(result, fields) }));
      this.amounts.set('current');
      if (this.controls.km_travel.invalid) this.controls.km_travel.updateValueAndValidity();
      const isTold = !this.isLengthNew;
      this.isLengthNew = false;
      if (!isTold) this.warnings.set(result.warnings ?? []);
    } catch (failure) {
      this.amounts.set('failed');
      await this.tellRefusal(failure);
    }
  }

  /** What the back end has against the kilometres stands below them, where they can be changed. */
  private async tellRefusal(failure: unknown): Promise<void> {
    const { words, aboutKilometres } = refusalIn(failure);
    if (aboutKilometres && this.isTravelSectionVisible()) refuse(this.controls.km_travel, aboutKilometres);
    else await this.overlays.tellFailure(failure, words);
  }

  private forgetQuestions(): void {
    clearTimeout(this.timer);
    this.asking.drop();
  }
}

const withoutPhotos = ({ attachments, canDeleteAssets, ...rest }: SupportHours) => rest;
