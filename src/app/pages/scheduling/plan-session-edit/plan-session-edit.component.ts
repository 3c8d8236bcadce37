import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { SessionSummaryComponent } from '@components/scheduling/session-summary.component';
import { Delivery, describeFailure, isNotFound, reasonIn } from '@core/api';
import { asWritten, dateText, now, onDevice } from '@core/dates';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { getDeclinedRescheduleRequest } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { type ScheduledEventRecord, SchedulingService } from '@domains/scheduling/scheduling.service';
import { type SessionAction, SessionActions, SessionAnalyticsEvents } from '@domains/scheduling/session-actions';
import type { ScheduledEventEditOptions } from '@domains/scheduling/session-changes.generated';
import type { ScheduledEventDetail } from '@domains/scheduling/session-detail';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { ArrivedSessionsService } from '../arrived-sessions.service';
import { SessionFieldsComponent } from '../session-form/session-fields.component';
import { SessionForm } from '../session-form/session-form';
import { SessionReminderComponent } from '../session-form/session-reminder.component';

type ChangedSession = NonNullable<Awaited<ReturnType<SchedulingService['updateScheduledEvent']>>>;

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
    ReactiveFormsModule,
    SessionFieldsComponent,
    SessionReminderComponent,
    SessionSummaryComponent,
    UserAvatarGqlComponent,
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
  private readonly arrivedSessions = inject(ArrivedSessionsService);
  private readonly editDelivery = new Delivery<ChangedSession>();
  private readonly proposalDelivery = new Delivery<object>();

  readonly derivedUniqueId = input.required<string>();
  readonly occurrenceType = input<ScheduledEventEditOptions>('single_occurrence');
  /** It belongs to a series. */
  readonly isRecurrence = input(false);
  /** Anything but "edit" proposes a new time. */
  readonly sessionAction = input<SessionAction | undefined>(SessionActions.Edit);

  protected readonly other = inject(AuthService).userIs('carer') ? 'client' : 'worker';
  protected readonly isProposal = computed(() => (this.sessionAction() ?? 'edit') !== SessionActions.Edit);
  protected readonly isLoadingInProgress = signal(true);
  protected readonly scheduledEvent = signal<ScheduledEventRecord>(null);
  private readonly roles = computed(() => {
    const event = this.scheduledEvent();
    return event ? this.schedulingService.getAttendeesAndScheduleByMe(event) : undefined;
  });
  protected readonly participant = computed(() => this.roles()?.participantAttendee);
  protected readonly scheduledEventDetail = computed((): ScheduledEventDetail | null => {
    const event = this.scheduledEvent();
    return event && this.schedulingService.parseRecurrenceDetail(event, this.participant()?.id);
  });
  protected readonly form = new SessionForm();
  /** A proposal that the other one declined is gone: the next press doesn't delete it again. */
  private hasClearedDeclined = false;

  async ngOnInit(): Promise<void> {
    try {
      this.scheduledEvent.set(await this.schedulingService.getScheduleEventDetail(this.derivedUniqueId()));
      this.fillSessionForm();
    } catch (failure) {
      const header = reasonIn(failure) ?? 'An error occurred.';
      await this.overlays.tellFailure(failure, { header });
    } finally {
      this.isLoadingInProgress.set(false);
    }
  }

  protected submitEdit(): Promise<void> {
    return this.sending.run(async () => {
      if (!(await this.validateForm())) return;
      try {
        const find = () =>
          this.arrivedSessions.find(this.form.detail()!, this.participant()?.user.id, this.derivedUniqueId());
        const session = await this.overlays.busy('Loading...', () => this.editDelivery.run(() => this.change(), find));
        this.schedulingService.sendSegmentEvent(SessionAnalyticsEvents.AMENDED, session);
        const alert = await this.overlays.alert({
          ...notice(
            'Planned session updated',
            `Updates will be shared with ${this.participant()?.user.firstName} to accept or decline.`,
          ),
          mood: 'success',
          buttons: ['Close'],
          backdropDismiss: false,
        });
        await alert.closed;
        await this.closeModal(session.derivedUniqueId);
      } catch (failure) {
        const header = this.schedulingService.rsvpErrorMessage(SessionActions.Edit);
        await this.overlays.tellFailure(failure, { header });
      }
    });
  }

  protected submitReschedule(): Promise<void> {
    return this.sending.run(async () => {
      if (!(await this.validateForm())) return;
      try {
        const find = () =>
          this.arrivedSessions.findOwn(this.derivedUniqueId(), (_, event) =>
            this.arrivedSessions.isProposed(event, this.form.detail()!),
          );
        await this.overlays.busy('Loading...', () => this.proposalDelivery.run(() => this.propose(), find));
        await this.closeModal(true);
      } catch (failure) {
        console.error('The new time was not proposed:', describeFailure(failure));
        await this.overlays.tellFailure(failure, proposalFailed);
      }
    });
  }

  private async change(): Promise<ChangedSession> {
    const session = await this.schedulingService.updateScheduledEvent({
      derivedUniqueId: this.derivedUniqueId(),
      attributes: {
        ...this.form.attributes(),
        participantIds: [Number(this.form.group.controls.participantId.value)],
        update: this.isAboutOne() ? 'single_occurrence' : 'multiple_occurrence',
      },
    });
    if (!session) throw new Error('The back end gave no session');
    return session;
  }

  private async propose(): Promise<object> {
    const { recurrence, startDate, startTime, endDate, endTime, timezone } = this.form.attributes();
    await this.checkAndDeleteDeclinedRescheduledRequest();
    const request = await this.schedulingService.createRescheduleRequest({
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
    if (!request) throw new Error('The back end gave no proposal');
    return request;
  }

  private async checkAndDeleteDeclinedRescheduledRequest(): Promise<void> {
    const declined = getDeclinedRescheduleRequest(this.scheduledEvent()!);
    if (!declined || this.hasClearedDeclined) return;
    try {
      const answer = await this.schedulingService.deleteScheduledEventRescheduleRequest(declined.id);
      if (!answer?.status) throw new Error('The declined proposal could not be deleted');
    } catch (failure) {
      if (!isNotFound(failure)) throw failure;
    }
    this.hasClearedDeclined = true;
  }

  private async validateForm(): Promise<boolean> {
    if (onDevice(this.scheduledEvent()!.startingAt) < now()) {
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
    return this.occurrenceType() === 'single_occurrence' || this.form.recurrence().recurrenceType === 'one_off';
  }

  /** The fields show the session's own clock, wherever the phone is. */
  private fillSessionForm(): void {
    const { startDate, endDate, recurrence, plannedSupportSession, timezone } = this.scheduledEventDetail()!;
    const [start, end] = [startDate, endDate].map(text => dateText(asWritten(text), 'picker'));
    const { group } = this.form;
    this.form.selectedRepeatDays.set([...(recurrence.days ?? [])]);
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
    group.markAllAsTouched();
  }
}
