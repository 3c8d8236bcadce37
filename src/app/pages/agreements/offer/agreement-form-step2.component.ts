/*
 * Collects the service, dates and times of an offer, then opens the next step for rates and terms,
 * and sends everything in one request. The form lives in a draft, which is either handed in or
 * made here, and the same draft goes on to the next step. Submitting validates first, then waits
 * for rates and terms, then sends. A successful send shows an alert and closes this modal with the
 * agreement; a failed one reports the error and leaves the form as it was.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { isNew } from '@domains/agreements/agreement-record';
import { AgreementsService } from '@domains/agreements/agreements.service';
import {
  type OfferedAgreement,
  type RatesAndTerms,
  type SentOffer,
  withPendingChanges,
} from '@domains/agreements/offer';
import { getGraphQlError } from '@core/api';
import { now } from '@core/dates';
import { UserFeedbackService } from '@shared/experience-feedback/user-feedback.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { AgreementAnalyticsEvents } from '@core/services/analytics/agreement-analytics-events';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { ButtonComponent } from '@shared/button/button.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { TimeComponent } from '@shared/date-fields/time.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import { WeekTimesComponent } from '@shared/week-times/week-times.component';
import { map, startWith, switchMap, tap } from 'rxjs';
import { AgreementSupportServicesFormComponent } from '../forms/agreement-support-services-form.component';
import { OfferFrameComponent } from './frame/offer-frame.component';
import { OfferDraft } from './offer-draft';
import {
  offerForm,
  setOrResetValue,
  toggleValidationScheduleDescription,
  validateHours,
} from './schedule/offer-schedule';
import { injectSendOffer } from './send-offer';

/**
 * The service, its dates and times; and the one place that sends an offer, once the later steps have handed back what was
 * entered there. Closes with the agreement when it was sent.
 */
@Component({
  selector: 'app-agreement-form-step2',
  imports: [
    AgreementSupportServicesFormComponent,
    ButtonComponent,
    DateComponent,
    HeadingComponent,
    InputComponent,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    OfferFrameComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    TimeComponent,
    WeekTimesComponent,
  ],
  templateUrl: './agreement-form-step2.component.html',
  styleUrl: './agreement-form-step2.component.scss',
})
export class AgreementFormStep2Component {
  private readonly overlays = inject(OverlaysService);
  private readonly agreementsService = inject(AgreementsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly userFeedbackService = inject(UserFeedbackService);
  private readonly submitStep = injectSubmitStep();
  private readonly sendOffer = injectSendOffer();
  readonly closeModal = injectCloseOwnModal<SentOffer>();

  readonly agreement = input.required<OfferedAgreement>();
  /** From the step before this one, where there is one. */
  readonly draft = input<OfferDraft>();
  /**
   * Stands in when no earlier step passed a draft, so the code below can rely on there being one.
   */
  protected readonly ownDraft = new OfferDraft();
  private readonly entered = computed(() => this.draft() ?? this.ownDraft);

  /**
   * The agreement with its pending changes worked in. Form, next step and sending all start from
   * this value, not from the raw input.
   */
  protected readonly offered = computed(() => withPendingChanges(this.agreement()));
  /**
   * Creates the form once and keeps it in the draft. Opening this step again with the same draft
   * finds the old form with its entries, and a later change of the agreement does not rebuild it.
   */
  protected readonly form = computed(() => (this.entered().form ??= offerForm(this.offered())));
  /**
   * Mirrors the form's raw value and records it in the draft on every change. startWith makes the
   * first value come without an edit, as valueChanges alone is silent until then. The raw value
   * also includes disabled controls.
   */
  protected readonly answers = toSignal(
    toObservable(this.form).pipe(
      switchMap(form =>
        form.valueChanges.pipe(
          startWith(null),
          map(() => form.getRawValue()),
          tap(service => this.entered().enter({ service })),
        ),
      ),
    ),
  );
  protected readonly hasSubmitted = signal(false);
  /**
   * Ten years ahead, as a string: in 2030 it is '2040'.
   */
  protected readonly latestYear = String(now().year + 10);
  protected readonly minutes = [0, 30];
  protected readonly options = [
    { id: true, name: 'Yes' },
    { id: false, name: "No, we'll discuss and update the agreement later" },
  ];
  protected readonly setOrResetValue = setOrResetValue;
  protected readonly toggleValidationScheduleDescription = toggleValidationScheduleDescription;

  protected submit(): Promise<void> {
    return this.submitStep({
      check: () => {
        // Set before validating, so the service field shows its error even when the check fails.
        this.hasSubmitted.set(true);
        const form = this.form();
        // Runs before form.valid is read and is held in a variable, so that the fields are marked
        // as touched even when the hours are wrong.
        const areHoursValid = validateHours(form);
        form.markAllAsTouched();
        return areHoursValid && form.valid;
      },
      then: async () => {
        const entered = await this.askForRatesAndTerms();
        // Nothing is sent when the next step was closed without data.
        if (entered) await this.send(entered);
      },
    });
  }

  private async askForRatesAndTerms(): Promise<RatesAndTerms | undefined> {
    // Imported on demand, so the code of the later step loads when it is first needed.
    const { AgreementFormStep3Component } = await import('./agreement-form-step3.component');
    // Passing the same draft lets the later step show what was entered there before, also after a
    // failed send.
    const modal = await this.overlays.modal({
      component: AgreementFormStep3Component,
      componentProps: { agreement: this.offered(), draft: this.entered() },
      cssClass: 'fullpage-modal',
      id: 'agreement-step-3',
    });
    return (await modal.closed).data;
  }

  /**
   * Once the send fails, the early return skips both the success alert and the closing, so the
   * worker can submit again with all entries kept.
   */
  private async send(entered: RatesAndTerms): Promise<void> {
    const agreement = this.offered();
    let sent: SentOffer;
    try {
      sent = await this.overlays.busy('Loading...', () => this.sendOffer(agreement, this.form(), entered));
    } catch (failure) {
      return this.overlays.tellFailure(failure, `Unable to process. ${getGraphQlError(failure)}`);
    }
    // Waits until the alert is shown, not until it is dismissed; the modal then closes beneath it.
    await this.tellSuccess(sent);
    // The sent fields come last and win, so a new agreement closes with the id the server gave it.
    await this.closeModal({ ...agreement, ...sent });
  }

  /** Shown while this form closes. */
  private async tellSuccess(sent: SentOffer): Promise<void> {
    const { otherUser, status } = this.offered();
    const alert = await this.overlays.alert({ header: 'Success', message: this.saveOkMessage(), buttons: ['Ok'] });
    // Tracking and the rating question are for new offers. A declined offer that is sent again, or
    // an amendment, ends here.
    if (!isNew(status)) return;
    const properties = this.agreementsService.analyticsClientProperties(otherUser.uuid, sent.job?.uuid, sent.uuid);
    this.analytics.track(AgreementAnalyticsEvents.agreementSent, properties);
    // Not awaited, since waiting for the worker to dismiss the alert would hold up closing the
    // form.
    void alert.closed.then(() => this.askForRating());
  }

  private saveOkMessage(): string {
    const { isAccepted, otherUser } = this.offered();
    const name = otherUser.displayName;
    return isAccepted
      ? `${name} has been notified of proposed changes. Agreement will be updated once ${name} accepts these changes.`
      : 'Agreement was sent successfully.';
  }

  /**
   * Runs detached from the submit, so it has to catch its own failures; nobody else awaits them.
   */
  private async askForRating(): Promise<void> {
    try {
      if (!(await this.userFeedbackService.canShowMobileRatingPrompt())) return;
      const { UserExperienceFeedbackModalComponent } =
        await import('@shared/experience-feedback/user-experience-feedback-modal.component');
      await this.overlays.modal({ component: UserExperienceFeedbackModalComponent });
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
