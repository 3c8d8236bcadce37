/*
 * Lets a worker tick what changed in a client's health, describe it and save it, and shows saved
 * notes in view mode. An effect starts the entry from the saved record, loads the checklist if
 * that record has no answers, and then lays unsent entries over it. Ticks live in the options
 * signal and text in the reactive form; when the ticks change, applyRules swaps the validators to
 * match. A save builds its input from both, and its answer replaces the local saved record, so
 * that the next save can update instead of adding.
 */
import { Component, computed, effect, inject, input, linkedSignal, signal, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { getGraphQlError } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { TimesheetsDialogsService } from '@domains/timesheets/timesheets-dialogs.service';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { Latest } from '@core/util/latest';
import { once } from '@core/util/once';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CheckboxGroupComponent, type CheckboxOption } from '@shared/checkbox-group/checkbox-group.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { NoteMeterComponent } from '../notes/note-meter.component';
import { noteStrength, type StrengthWords } from '../notes/note-strength';
import { isHealthChangeSharingAllowed, recipientOf, type SupportedClient } from '../client';

export interface HealthChange {
  id?: string | null;
  shareHealthChangeInformation?: boolean | null;
  healthChangeAdditionalDetails?: string | null;
  noObservation?: boolean | null;
  supportHealthChangeAnswers?: HealthAnswer[] | null;
}

interface HealthAnswer {
  supportNoteQuestionnaireId?: string | null;
  supportNoteQuestion?: string | null;
  answer?: boolean | null;
}

/** What stands in the section, saved or not. */
export interface HealthEntries {
  values: { detailObservation?: string | null; isNoHealthChangeObserved?: boolean | null };
  /** Ids of the questions that are ticked. */
  checked: string[];
}

/**
 * Shared by the validator, the note meter and the hint text, so that the three name the same
 * limit.
 */
export const RECOMMENDED_HEALTH_CHANGE_NOTE_LENGTH = 75;
/** The question whose answer is told in the worker's own words alone. */
const otherQuestionId = '8';

const rule = `${RECOMMENDED_HEALTH_CHANGE_NOTE_LENGTH} character minimum (approx. 15 words).`;
const words: StrengthWords = [
  rule,
  `Great start! Add more details about what you’ve observed. ${rule}`,
  'Nice one! You can keep going... 😀 Your notes help your client to access additional support and safeguards.',
];

/** What a worker noticed about the client's health during a session: a checklist, and a description. */
@Component({
  selector: 'app-health-or-mood-change',
  imports: [
    BannerComponent,
    ButtonComponent,
    CheckboxGroupComponent,
    HeadingComponent,
    InputComponent,
    IonCheckbox,
    IonIcon,
    IonTextarea,
    IonToggle,
    NoteMeterComponent,
    NotLoadedComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './health-or-mood-change.component.html',
  styleUrl: './health-or-mood-change.component.scss',
})
export class HealthOrMoodChangeComponent {
  private readonly timesheetsService = inject(TimesheetsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly dialogs = inject(TimesheetsDialogsService);
  private readonly overlays = inject(OverlaysService);

  readonly client = input<SupportedClient | null>();
  readonly supportHealthChange = input<HealthChange | null>();
  /** The questions that were answered with yes. */
  readonly supportHealthChangeCheckedQuestions = input<string[] | null>();
  readonly isViewMode = input(false);
  readonly isNewTimesheet = input(false);
  readonly isDisplayIncidentTextInSupportHoursEnabled = input(false);
  /** What was entered before and not sent. */
  readonly unsent = input<HealthEntries>();

  /**
   * Read once, at creation: a change of user afterwards isn't noticed here.
   */
  protected readonly isCarer = inject(AuthService).userIs('carer');
  /**
   * Null and undefined become one value, so an input that goes from one to the other doesn't run
   * the effect again and wipe the ticks.
   */
  private readonly loaded = computed(() => this.supportHealthChange() ?? undefined);
  /** What the back end holds, a save on this screen included. */
  protected readonly saved = linkedSignal(() => this.loaded());
  /**
   * Follows the input until a save writes its own list; a new input value takes over again.
   */
  protected readonly checkedQuestions = linkedSignal(() => this.supportHealthChangeCheckedQuestions() ?? []);
  protected readonly healthChangeQuestionnaireOptions = signal<CheckboxOption<string>[]>([]);
  protected readonly hasChecklistFailed = signal(false);
  protected readonly isHealthChangeObserved = computed(() => this.checkedCount() > 0);
  protected readonly hasInfo = computed(() =>
    this.healthChangeQuestionnaireOptions().some(({ id, isChecked }) => isChecked && id === otherQuestionId),
  );
  protected readonly isHealthChangeSharingAllowed = computed(() => isHealthChangeSharingAllowed(this.client()));
  /**
   * A worker sees a saved record whether it is shared or not; another reader sees it if it was
   * shared.
   */
  protected readonly isShowingHealthMoodChanges = computed(() => {
    const saved = this.saved();
    return this.isViewMode() && !!saved && (this.isCarer || !!saved.shareHealthChangeInformation);
  });
  protected readonly recipient = computed(() => recipientOf(this.client()));
  protected readonly provider = computed(() => this.client()?.organisation?.businessName ?? '');
  private readonly checkedCount = computed(
    () => this.healthChangeQuestionnaireOptions().filter(({ isChecked }) => isChecked).length,
  );

  /**
   * Starts with the rule for an empty checklist: the box that says nothing was noticed must be
   * ticked. applyRules changes this as ticks come and go.
   */
  readonly healthMonitoringForm = new FormGroup({
    shareObservationToClient: new FormControl<boolean | null>(null),
    detailObservation: new FormControl<string | null>(''),
    isNoHealthChangeObserved: new FormControl<boolean | null>(false, Validators.requiredTrue),
  });
  protected readonly controls = this.healthMonitoringForm.controls;
  /**
   * valueChanges is silent until the first change, so the signal needs the form's starting value.
   */
  private readonly values = toSignal(this.healthMonitoringForm.valueChanges, {
    initialValue: this.healthMonitoringForm.value,
  });
  readonly entries = computed((): HealthEntries => {
    const checked = this.healthChangeQuestionnaireOptions().filter(({ isChecked }) => isChecked);
    return { values: this.values(), checked: checked.map(({ id }) => id) };
  });
  protected readonly healthObservationNoteStrength = computed(() =>
    noteStrength(this.values().detailObservation, RECOMMENDED_HEALTH_CHANGE_NOTE_LENGTH, words),
  );
  protected readonly minimum = rule;
  /**
   * The count after the previous change, kept to recognise a step from no ticks to one.
   */
  private previouslySelectedHealthChangeOptionCount = 0;
  private readonly loading = new Latest();
  /** Asked for once: a second answer would take away what was ticked since the first. */
  private readonly questions = once(() =>
    this.overlays.busy('Loading...', () =>
      this.timesheetsService.getSupportHealthChangeQuestionnaires(this.client()?.isHcpFunded ? 'hcp' : 'ndis'),
    ),
  );

  constructor() {
    // Each time that a worker begins to write, from what is saved.
    effect(() => {
      // Both are read before the condition, so that the effect depends on them in either case.
      const [saved, unsent] = [this.loaded(), this.unsent()];
      // begin() reads the ticks and the client. Tracked, those reads would make the next tick
      // start the form over.
      if (this.isCarer && !this.isViewMode()) untracked(() => void this.begin(saved, unsent));
    });
  }

  /** Ends when the answers are saved, or when the person lets them go. */
  async addOrUpdateSupportHealthChange(eventDeliveryId: string): Promise<void> {
    const { detailObservation, shareObservationToClient } = this.healthMonitoringForm.getRawValue();
    const input = {
      healthChangeAttributes: {
        eventDeliveryId,
        healthChangeAdditionalDetails: detailObservation ?? '',
        shareHealthChangeInformation: shareObservationToClient,
      },
      answerAttributes: this.healthChangeQuestionnaireOptions().map(({ id, isChecked }) => ({
        questionId: id,
        answer: !!isChecked,
      })),
    };
    // Read anew on a later call, so an id that an earlier save brought back turns an add into an
    // update.
    const id = this.saved()?.id;
    try {
      const change = await this.overlays.busy('Loading...', () =>
        id
          ? this.timesheetsService.updateSupportHealthChangeAnswers({ id, ...input })
          : this.timesheetsService.addSupportHealthChangeAnswers(input),
      );
      this.takeSaved(change ?? undefined, eventDeliveryId);
    } catch (failure) {
      // The form may close after this, and the notes with it.
      const words = `${getGraphQlError(failure)} Your health and wellbeing notes are not saved yet.`;
      // The retry reads the form again from the start. If the person declines, the method ends
      // without an error, so a finished promise doesn't prove that the notes were saved.
      if (await this.overlays.offerRetry(failure, words)) await this.addOrUpdateSupportHealthChange(eventDeliveryId);
    }
  }

  protected onChecklistChange(): void {
    // Signals compare by reference: a tick set inside an option is noticed through the new array.
    // It must come before the count is read below.
    this.healthChangeQuestionnaireOptions.update(options => [...options]);
    this.healthMonitoringForm.markAsDirty();
    const { detailObservation, isNoHealthChangeObserved } = this.controls;
    const count = this.checkedCount();
    this.applyRules();
    // From no ticks to one counts as first; from two back to one doesn't, as the previous count is
    // 2.
    const isFirst = this.isNewTimesheet() && count === 1 && !this.previouslySelectedHealthChangeOptionCount;
    // The description has only just come: it is too early to call it missing.
    if (isFirst && detailObservation.touched) detailObservation.markAsUntouched();
    if (count) isNoHealthChangeObserved.setValue(false);
    else detailObservation.setValue('');
    this.previouslySelectedHealthChangeOptionCount = count;
  }

  protected onNoNotesChange(): void {
    this.applyRules();
    if (this.controls.isNoHealthChangeObserved.value) this.controls.detailObservation.setValue('');
  }

  /**
   * Spaces at the ends don't count towards the minimum once this has run: 70 letters and five
   * spaces pass as 75, then fail as 70.
   */
  protected trimDetails(): void {
    const { detailObservation } = this.controls;
    detailObservation.setValue(detailObservation.value?.trim() ?? '');
  }

  protected openExamples(): Promise<void> {
    return this.dialogs.showHealthExamples();
  }

  /**
   * Builds the options from the saved answers, then the form, then the rules that depend on the
   * ticks. Unsent entries come last, because their ticks are matched to options that may have to
   * be loaded first.
   */
  private async begin(saved?: HealthChange, unsent?: HealthEntries): Promise<void> {
    this.loading.drop();
    const answers = saved?.supportHealthChangeAnswers ?? [];
    this.healthChangeQuestionnaireOptions.set(
      answers.map(({ supportNoteQuestionnaireId, supportNoteQuestion, answer }) => ({
        id: supportNoteQuestionnaireId ?? '',
        name: supportNoteQuestion ?? '',
        isChecked: !!answer,
      })),
    );
    this.previouslySelectedHealthChangeOptionCount = this.checkedCount();
    // A new record starts as shared, and a saved one keeps its own choice, null included. Where
    // sharing isn't allowed, null is used below instead.
    const sharing = saved ? (saved.shareHealthChangeInformation ?? null) : true;
    this.healthMonitoringForm.setValue({
      shareObservationToClient: this.isHealthChangeSharingAllowed() ? sharing : null,
      detailObservation: saved?.healthChangeAdditionalDetails ?? '',
      isNoHealthChangeObserved: !!saved?.noObservation,
    });
    this.applyRules();
    if (!answers.length) await this.loadChecklist();
    if (unsent) this.takeUp(unsent);
  }

  /**
   * Replaces the ticks rather than adding to them: with options 1 and 8 and checked ['8'], 1 ends
   * unticked whatever was saved. An id that has no option is passed over.
   */
  private takeUp({ values, checked }: HealthEntries): void {
    this.healthChangeQuestionnaireOptions.update(options =>
      options.map(option => ({ ...option, isChecked: checked.includes(option.id) })),
    );
    this.previouslySelectedHealthChangeOptionCount = this.checkedCount();
    // patchValue, since either value may be absent; a control without one keeps what begin() gave
    // it.
    this.healthMonitoringForm.patchValue(values);
    this.applyRules();
  }

  protected readonly loadChecklist = async (): Promise<void> => {
    this.hasChecklistFailed.set(false);
    try {
      const questions = await this.loading.ask(this.questions);
      const asked = questions?.filter(({ active }) => active);
      if (asked)
        this.healthChangeQuestionnaireOptions.set(asked.map(({ id, question }) => ({ id, name: question ?? '' })));
    } catch (failure) {
      // The failure ends here, so begin() goes on and can still restore the unsent description.
      this.hasChecklistFailed.set(true);
      await this.overlays.tellFailure(failure);
    }
  };

  /** Either something was noticed, and is described, or the worker says that there was nothing. */
  private applyRules(): void {
    const { detailObservation, isNoHealthChangeObserved } = this.controls;
    // minLength lets an empty text pass, so it is paired with required.
    const least = Validators.minLength(RECOMMENDED_HEALTH_CHANGE_NOTE_LENGTH);
    detailObservation.setValidators(this.isHealthChangeObserved() ? [Validators.required, least] : null);
    isNoHealthChangeObserved.setValidators(this.isHealthChangeObserved() ? null : Validators.requiredTrue);
    // New validators don't judge a value until it is checked again; without these calls the form
    // would keep its old validity.
    detailObservation.updateValueAndValidity();
    isNoHealthChangeObserved.updateValueAndValidity();
  }

  private takeSaved(change: HealthChange | undefined, session_uuid: string): void {
    this.saved.set(change);
    const checked = change?.supportHealthChangeAnswers?.filter(({ answer }) => answer) ?? [];
    this.checkedQuestions.set(checked.map(({ supportNoteQuestion }) => supportNoteQuestion ?? ''));
    // A record without a yes is kept but not reported to analytics.
    if (!checked.length) return;
    const client_uuid = this.client()?.uuid ?? undefined;
    this.analytics.track('Health & Wellbeing Change is Reported', { client_uuid, session_uuid });
  }
}
