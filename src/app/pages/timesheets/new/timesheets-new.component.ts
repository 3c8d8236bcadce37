import { Component, computed, inject, input, viewChild } from '@angular/core';
import { TimesheetStatusChipComponent } from '@components/timesheets/timesheet-status-chip.component';
import { SendOnce } from '@core/api/send-once.service';
import type { CreateTimesheetInput } from '@core/api/schema.generated';
import { AgreementsService, type OrganisationTerms } from '@domains/agreements/agreements.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import type { TimesheetDraft } from '@domains/timesheets/timesheet';
import { type LoggedHours, TimesheetsService } from '@domains/timesheets/timesheets.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { TimesheetFormComponent } from '../form/timesheet-form.component';
import { UnsentHoursService } from '../form/unsent-hours.service';
import { hoursInNumbers } from '../hours-in-numbers';

type Attributes = CreateTimesheetInput['attributes'];

/** A worker logs the hours of one session for one client. */
@Component({
  selector: 'app-timesheets-new',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    IonButtons,
    ModalBackComponent,
    TimesheetFormComponent,
    TimesheetStatusChipComponent,
  ],
  templateUrl: './timesheets-new.component.html',
  styleUrl: './timesheets-new.component.scss',
})
export class TimesheetsNewComponent {
  private readonly agreementsService = inject(AgreementsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly sendOnce = inject(SendOnce);
  private readonly timesheetsService = inject(TimesheetsService);
  private readonly unsentHours = inject(UnsentHoursService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly form = viewChild.required(TimesheetFormComponent);
  private readonly submitting = new SingleFlight();

  /** What the back end makes of the agreement and, when there is one, of the session. */
  readonly timesheet = input.required<TimesheetDraft>();
  /** The planned session that the hours are logged for. */
  readonly scheduleEventDetail = input<ScheduledEvent>();

  protected readonly newStatus = { state: 'new' };
  /** The worker may take back the photos that are added here. */
  protected readonly hours = computed(() => ({ ...this.timesheet(), canDeleteAssets: true }));

  /** Not the phone's back button, which may be a slip: what was typed is there again. */
  protected readonly giveUp = async (): Promise<void> => {
    await this.form().forgetEntries();
    await this.closeModal();
  };

  /** A slow line gives time for many presses: they all mean the same hours. */
  protected createNew(): Promise<void> {
    return this.submitting.run(async () => {
      if (!this.form().check() || !(await this.settleTerms())) return;
      const created = await this.createTimeSheet();
      if (!created) return;
      await this.form().forgetEntries();
      this.handleSubmittedTimesheetForAnalytics(created);
      await this.form().healthOrMoodChangeForm()?.addOrUpdateSupportHealthChange(created.id);
      await this.form().uploadAttachments(created.id);
      await this.createSuccess();
    });
  }

  /** False when it is not known whether the client's organisation has terms that the worker should see first. */
  private async settleTerms(): Promise<boolean> {
    const clientId = this.timesheet().agreement?.otherUser.id ?? '';
    try {
      const terms = await this.overlays.busy('Loading...', () => this.agreementsService.getOrganisationTerms(clientId));
      if (terms && terms.status !== 'accepted' && terms.isShowingTermPopup && terms.contentOfTerms) {
        await this.displayTermsAndConditions(terms);
      }
      return true;
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Error fetching terms. Please try again later.');
      return false;
    }
  }

  /** The hours are logged whatever the worker answers. */
  private async displayTermsAndConditions(terms: OrganisationTerms): Promise<void> {
    const { TermsAndConditionsModalComponent } =
      await import('@shared/terms-and-conditions/terms-and-conditions-modal.component');
    const modal = await this.overlays.modal({
      component: TermsAndConditionsModalComponent,
      componentProps: { terms, action: 'edit' },
    });
    await modal.closed;
  }

  private async createTimeSheet(): Promise<LoggedHours | undefined> {
    try {
      return await this.overlays.busy('Submitting support hours...', () => this.log(this.form().formattedParams()));
    } catch (failure) {
      await this.form().showTimesheetError(failure);
      return undefined;
    }
  }

  /** Sent twice, the client would pay them twice. */
  private async log(entered: Attributes): Promise<LoggedHours> {
    // As the phone's memory gives it back, which drops what is undefined.
    const attributes: Attributes = JSON.parse(JSON.stringify(entered));
    const unanswered = (await this.unsentHours.find<Attributes[]>('sent')) ?? [];
    const others = unanswered.filter(one => !areSameHours(one, attributes));
    const create = async () => {
      const created = await this.timesheetsService.create({ attributes });
      if (!created) throw new Error('No support hours came back');
      return created;
    };
    return this.sendOnce.run<LoggedHours, Attributes>(
      'hours',
      create,
      sent => this.timesheetsService.findLogged(sent),
      {
        words: attributes,
        correct: async arrived => {
          await this.timesheetsService.update({ id: arrived.id, attributes: { ...attributes, id: arrived.id } });
          return arrived;
        },
        memory: {
          sent: unanswered.filter(one => !others.includes(one)),
          keep: sent => this.unsentHours.keep('sent', [...others, ...sent]),
        },
      },
    );
  }

  /** The word about it stays over the screen from which the hours were logged. */
  private async createSuccess(): Promise<void> {
    const { isIncidentMandatory } = this.form().flags();
    const hasIncident = isIncidentMandatory && !!this.form().record().incidentReport?.incidentDate;
    const message = hasIncident
      ? 'Support hours and incident report created successfully. We review incidents within 48 hours and may contact you for more information.'
      : 'Support hours created successfully';
    await this.overlays.alert(notice('Success', message));
    await this.closeModal();
  }

  private handleSubmittedTimesheetForAnalytics(created: LoggedHours): void {
    const client_uuid = this.timesheet().agreement?.otherUser.uuid;
    this.analytics.track('worker_timesheet', { member_type: 'worker', ...hoursInNumbers(created) });
    if (created.workerFirstDelivered) this.analytics.track('worker_first_timesheet', { member_type: 'worker' });
    if (this.form().record().incidentReport) {
      this.analytics.track('Incident Reported', { client_uuid, session_uuid: created.id });
    }
    this.analytics.track(
      EventTrackingEnum.SP_TIMESHEET_SUBMITTED,
      { client_uuid, timesheet_id: created.id },
      AnalyticsServicesNameEnum.SEGMENT_SERVICE,
    );
  }
}

/** Nobody works for one client twice at a time. */
function areSameHours(one: Attributes, other: Attributes): boolean {
  const at = (time?: string | null) => Date.parse(time ?? '');
  return (
    one.agreementId === other.agreementId &&
    at(one.startTime) < at(other.endTime) &&
    at(other.startTime) < at(one.endTime)
  );
}
