/*
 * Loads a session, fills a form from it and sends either an edit or a proposal for another time.
 * Both ways to submit check the form first, then hand record.agree the work to do and a test for
 * whether it has been done already. The record holds the session as it stands and the form holds
 * what was typed, so keys, roles and attendee ids are taken from the record at the moment of
 * sending. Submitting needs a loaded record, because the methods read its value without checking
 * for undefined.
 */
import { Component, computed, inject, input, type OnInit } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { SessionSummaryComponent } from '@components/scheduling/session-summary.component';
import { describeFailure } from '@core/api';
import { asWritten, dateText, now, onDevice } from '@core/dates';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import {
  getDeclinedRescheduleRequest,
  getPendingRescheduleRequest,
  hasAttendeeDeclined,
  timesOf,
  withProposedTime,
} from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService, type SessionRecord } from '@domains/scheduling/scheduling.service';
import { type SessionAction, SessionActions, SessionAnalyticsEvents } from '@domains/scheduling/session-actions';
import type {
  ScheduledEventAttributes,
  ScheduledEventEditOptions,
} from '@domains/scheduling/session-changes.generated';
import { injectOwnPage } from '@core/routes/own-page';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { HeadingComponent } from '@shared/heading/heading.component';
import { PersonHeadingComponent } from '@shared/heading/person-heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { isPlannedAs } from '../session-form/planned-as';
import { SessionFieldsComponent } from '../session-form/session-fields.component';
import { SessionForm } from '../session-form/session-form';
import { SessionReminderComponent } from '../session-form/session-reminder.component';
import { injectSessionRecord } from '../session-record';

const proposalFailed = { header: 'Unable to propose a new time', message: 'There was a technical issue on our end.' };

/**
 * Changes a session for who planned it, and closes with its key. For who was invited it proposes another time, and closes
 * with true, or with "back" to return to the question before it.
 */
@Component({
  selector: 'app-plan-session-edit',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    InputComponent,
    IonButtons,
    IonIcon,
    IonTextarea,
    NotLoadedComponent,
    PersonHeadingComponent,
    ReactiveFormsModule,
    SessionFieldsComponent,
    SessionReminderComponent,
    SessionSummaryComponent,
  ],
  templateUrl: './plan-session-edit.component.html',
  styleUrls: ['../session-form/session-modal.scss', './plan-session-edit.component.scss'],
})
export class PlanSessionEditComponent implements OnInit {
  private readonly schedulingService = inject(SchedulingService);
  protected readonly dialogs = inject(SchedulingDialogsService);
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<string | true>();
  private readonly showFirstError = injectShowFirstError();
  private readonly sending = new SingleFlight();
  private readonly ownPage = injectOwnPage();
  /** Who edits it must know what the other one has just proposed, and who proposes a time which one it has. */
  protected readonly record = injectSessionRecord(() => this.derivedUniqueId(), {
    // An edit depends on the pending proposal, and a proposal on the session's times. If the
    // session moves from 9:00 to 14:00 while someone types a proposal, that proposal is not sent.
    // Once an attendee has declined there is nothing left to agree to, hence undefined.
    agreedTo: event => {
      if (hasAttendeeDeclined(event)) return undefined;
      return this.isProposal() ? timesOf(event) : getPendingRescheduleRequest(event);
    },
  });

  readonly derivedUniqueId = input.required<string>();
  readonly occurrenceType = input<ScheduledEventEditOptions>('single_occurrence');
  /** It belongs to a series. */
  readonly isRecurrence = input(false);
  /** Anything but "edit" proposes a new time. */
  readonly sessionAction = input<SessionAction | undefined>(SessionActions.Edit);

  /**
   * The input's default does not cover an undefined that is passed in explicitly, so it is read as
   * "edit" here.
   */
  protected readonly isProposal = computed(() => (this.sessionAction() ?? 'edit') !== SessionActions.Edit);
  /**
   * Follows the record. When a fresh read brings an attendee with the id 82 in place of 71, the
   * next attributes() sends 82.
   */
  private readonly roles = computed(() => {
    const event = this.record.value();
    return event && this.schedulingService.getAttendeesAndScheduleByMe(event);
  });
  protected readonly participant = computed(() => this.roles()?.participantAttendee);
  /**
   * Stays undefined until the record has a value, so fillSessionForm may run only after a
   * successful load.
   */
  protected readonly scheduledEventDetail = computed(() => {
    const event = this.record.value();
    return event && this.schedulingService.parseRecurrenceDetail(event, this.participant()?.id);
  });
  protected readonly form = new SessionForm();

  ngOnInit(): void {
    void this.load();
  }

  /**
   * An arrow function keeps its this when it is handed on as a callback. Without a record the form
   * is left as it was, and load can be called again.
   */
  protected readonly load = async (): Promise<void> => {
    await this.record.load();
    if (this.record.value()) this.fillSessionForm();
  };

  protected submitEdit(): Promise<void> {
    // isChanged asks for a new key as well as matching times. Without that, submitting an
    // untouched form would count as done, since the session is planned just as the form says.
    return this.sending.run(async () => {
      if (!(await this.validateForm())) return;
      // Starts as the key that was opened and is replaced only when change runs and gets its
      // answer.
      let derivedUniqueId = this.derivedUniqueId();
      const change = async () => {
        // Key and attributes are read inside the function, not before it, so they come from the
        // record as it stands when the change is really sent.
        const session = await this.schedulingService.updateScheduledEvent({
          derivedUniqueId: this.record.value()!.derivedUniqueId,
          attributes: this.attributes(),
        });
        ({ derivedUniqueId } = session);
        this.schedulingService.sendSegmentEvent(SessionAnalyticsEvents.AMENDED, session);
      };
      // Under its old key, too, it is found at its new time.
      const isChanged = (standing?: SessionRecord) =>
        !!standing && standing.derivedUniqueId !== this.derivedUniqueId() && isPlannedAs(standing, this.form.detail()!);
      try {
        // False means that the change did not go through because the session is no longer what the
        // user saw. The modal then closes without a key.
        if (!(await this.send(change, isChanged))) return void (await this.closeModal());
        // Sending takes time, and the user may have gone to another page meanwhile. The change is
        // saved, but neither the message nor the closing should disturb that page.
        if (!this.ownPage.isOnTop()) return;
        const alert = await this.overlays.alert({
          ...notice(
            'Planned session updated',
            `Updates will be shared with ${this.participant()?.user.firstName} to accept or decline.`,
          ),
          mood: 'success',
          buttons: ['Close'],
          backdropDismiss: false,
        });
        // The modal waits until the message is closed, which only its button can do as the
        // backdrop is switched off.
        await alert.closed;
        await this.closeModal(derivedUniqueId);
      } catch (failure) {
        // The modal stays open after a failure, so what was typed is still there for another try.
        const header = this.schedulingService.rsvpErrorMessage(SessionActions.Edit);
        await this.overlays.tellFailure(failure, { header });
      }
    });
  }

  protected submitReschedule(): Promise<void> {
    return this.sending.run(async () => {
      if (!(await this.validateForm())) return;
      // Recognises a proposal that arrived although its answer was lost: the session, moved to the
      // time of its pending request, matches the form. A second, identical proposal is then not
      // needed.
      const isProposed = (standing?: SessionRecord) => {
        const request = standing && getPendingRescheduleRequest(standing);
        return !!request && isPlannedAs(withProposedTime(standing, request), this.form.detail()!);
      };
      try {
        const isSent = await this.send(() => this.propose(), isProposed);
        // Asked after sending, because the record may have been read again by then. isGone comes
        // first, so that value() is read only while there is a session.
        const isOff = this.record.isGone() || hasAttendeeDeclined(this.record.value()!);
        // At its new time, too, it can be moved: what was typed stays.
        if (isSent || isOff) await this.closeModal(isSent || undefined);
      } catch (failure) {
        console.error('The new time was not proposed:', describeFailure(failure));
        await this.overlays.tellFailure(failure, proposalFailed);
      }
    });
  }

  /**
   * Shows the busy overlay for the whole exchange, including any reading that agree does before
   * the work. Failures pass through to the caller, which words the message.
   */
  private send(work: () => Promise<void>, isDone: (standing?: SessionRecord) => boolean): Promise<boolean> {
    return this.overlays.busy('Loading...', () => this.record.agree(work, isDone));
  }

  /**
   * The two fields after the spread win over any of the same name from the form. The id is text in
   * the record and a number in the request: '71' becomes [71].
   */
  private attributes(): ScheduledEventAttributes {
    return {
      ...this.form.attributes(),
      participantIds: [Number(this.participant()?.id)],
      update: this.isAboutOne() ? 'single_occurrence' : 'multiple_occurrence',
    };
  }

  private async propose(): Promise<void> {
    // A proposal carries only times, zone and recurrence from the form's attributes. The notes are
    // read from their control further down.
    const { recurrence, startDate, startTime, endDate, endTime, timezone } = this.form.attributes();
    const standing = this.record.value()!;
    // An earlier proposal makes room: a declined one, or one that has arrived though its answer was lost.
    const earlier = getDeclinedRescheduleRequest(standing) ?? getPendingRescheduleRequest(standing);
    // The deletion must come before the new request. If creating then fails, the next press works
    // from a fresh record without the old proposal, and nothing is deleted twice.
    if (earlier) await this.schedulingService.deleteScheduledEventRescheduleRequest(earlier.id);
    await this.schedulingService.createRescheduleRequest({
      recurrence,
      startDate,
      startTime,
      endDate,
      endTime,
      timezone,
      derivedUniqueId: this.derivedUniqueId(),
      scheduledEventAttendeeId: this.roles()!.currentAttendee!.id,
      notes: this.form.group.controls.notes.value,
    });
  }

  /**
   * The past is checked first, against the start in the record and not the one typed. Typing a
   * later date therefore does not rescue a session that has begun. When the clock in Perth says
   * 9:00, a start at 8:59 there is refused with an alert.
   */
  private async validateForm(): Promise<boolean> {
    if (onDevice(this.record.value()!.startingAt) < now()) {
      const action = this.isProposal() ? 'reschedule' : 'update';
      await this.overlays.alert(notice(`Can't ${action} planned session. Session is in the past.`));
      return false;
    }
    const isValid = this.form.check();
    if (!isValid) this.showFirstError();
    return isValid;
  }

  /** One session of a series leaves the series. */
  private isAboutOne(): boolean {
    // Choosing one_off for a whole series also counts as one session, so the update then has the
    // scope single_occurrence.
    return this.occurrenceType() === 'single_occurrence' || this.form.recurrence().recurrenceType === 'one_off';
  }

  /** The fields show the session's own clock, wherever the phone is. */
  private fillSessionForm(): void {
    const { startDate, endDate, recurrence, plannedSupportSession, timezone } = this.scheduledEventDetail()!;
    // asWritten keeps the hours and ignores the offset: 2027-04-05T09:00:00+08:00 fills in 9:00
    // am, also on a phone in Sydney where it is 11:00.
    const [start, end] = [startDate, endDate].map(text => dateText(asWritten(text), 'picker'));
    const { group } = this.form;
    // A copy, so that changing the selection cannot alter the days inside the loaded record.
    this.form.selectedRepeatDays.set([...(recurrence.days ?? [])]);
    // One text fills both the date and the time control, each of which shows its own part. The
    // reminder is on only for a notifyBeforeSeconds above zero; null and 0 both switch it off.
    group.patchValue({
      participantId: this.participant()?.id,
      timezone,
      startDate: start,
      startTime: start,
      endDate: end,
      endTime: end,
      plannedSupportSession: { description: plannedSupportSession?.description ?? '' },
      creatorReminder: !!this.roles()?.currentAttendee?.notifyBeforeSeconds,
    });
    // For a single occurrence the recurrence controls keep their initial values, so the request
    // says one_off without an end date even though the session has a weekly rule.
    if (this.occurrenceType() === 'multiple_occurrence') {
      const { recurrenceType, monthOptionSelection, monthlyWeekOptions, monthlyDay, endDate: until } = recurrence;
      group.controls.recurrence.patchValue({
        recurrenceType: recurrenceType ?? 'one_off',
        monthOptionSelection,
        monthlyWeekOptions: monthlyWeekOptions ?? '',
        monthlyDay: monthlyDay ?? '',
        // A day, whatever the offset that it comes with.
        endDate: until ? dateText(asWritten(until), 'picker') : null,
      });
    }
    // The values come from the record and not from typing, so the controls are marked as if they
    // had been visited.
    group.markAllAsTouched();
  }
}
