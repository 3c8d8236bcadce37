import { inject, Service, type Type } from '@angular/core';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import type { InputsOf } from '@core/overlays/own-modal';
import { firstValueFrom } from 'rxjs';
import type { InvitedIn } from './invited-in';
import type { Attendee, ScheduledEvent } from './planned-session';
import type { SessionRecord } from './scheduling.service';
import type { SessionAction } from './session-actions';
import type { ScheduledEventEditOptions } from './session-changes.generated';
import type { ScheduledEventDetail } from './session-detail';

interface CancelledOrDeclined {
  scheduledEvent: ScheduledEvent;
  participantAttendee?: Attendee;
  sessionAction: Extract<SessionAction, 'cancel' | 'decline'>;
  scheduledEventDetail: ScheduledEventDetail;
  scheduledEventEditOptions: ScheduledEventEditOptions;
}

interface EditedSession {
  derivedUniqueId: string;
  occurrenceType: ScheduledEventEditOptions;
  /** It belongs to a series. */
  isRecurrence: boolean;
}

/** Opens the dialogs about planned sessions. Each promise gives what the dialog ended with, nothing when people left it. */
@Service()
export class SchedulingDialogsService {
  private readonly overlays = inject(OverlaysService);
  private readonly queue = inject(ModalDialogService);

  /** What planned sessions are, and how they go. */
  async explain(): Promise<void> {
    const { PlanSessionGuidanceComponent } = await import('@pages/scheduling/help/plan-session-guidance.component');
    await this.open(PlanSessionGuidanceComponent);
  }

  async plan(invitedIn: InvitedIn, otherUserId?: string): Promise<void> {
    const { PlanSessionComponent } = await import('@pages/scheduling/plan-session/plan-session.component');
    await this.open(PlanSessionComponent, { invitedIn, otherUserId });
  }

  /** Gives the key of the changed session, which can be a new one. */
  async edit(session: EditedSession): Promise<string | undefined> {
    const end = await this.openEditor(session, 'edit');
    return end === true ? undefined : end;
  }

  /** True when the proposal was sent. */
  async proposeTime(session: EditedSession): Promise<boolean | 'back'> {
    const end = await this.openEditor(session, 'reschedule');
    return end === 'back' || end === true ? end : false;
  }

  /** Asks first whether it is meant for this session or for all that follow. True after a proposal of a new time. */
  async act(
    scheduledEvent: ScheduledEvent,
    participantAttendee: Attendee | undefined,
    sessionAction: Extract<SessionAction, 'cancel' | 'decline' | 'reschedule'>,
  ) {
    const { PlanSessionActionsComponent } = await import('@pages/scheduling/answers/plan-session-actions.component');
    return this.open(PlanSessionActionsComponent, { scheduledEvent, participantAttendee, sessionAction });
  }

  /** Nothing to go back to the question before it, the action "close" to end that, too. */
  async giveReason(session: CancelledOrDeclined) {
    const { PlanSessionActionReasonComponent } =
      await import('@pages/scheduling/answers/plan-session-action-reason.component');
    return this.open(PlanSessionActionReasonComponent, session);
  }

  /** True when the session was accepted. */
  async accept(scheduledEvent: SessionRecord) {
    const { SessionAcceptActionComponent } = await import('@pages/scheduling/answers/session-accept-action.component');
    return this.open(SessionAcceptActionComponent, { scheduledEvent });
  }

  async answerProposal(
    scheduledEvent: SessionRecord,
    rescheduleResponseAction: Extract<SessionAction, 'accept_reschedule' | 'decline_reschedule'>,
  ) {
    const { SessionRescheduleResponseComponent } =
      await import('@pages/scheduling/answers/session-reschedule-response.component');
    return this.open(SessionRescheduleResponseComponent, { scheduledEvent, rescheduleResponseAction });
  }

  async setReminders(scheduledEvent: ScheduledEvent): Promise<void> {
    const { SetRemindersComponent } = await import('@pages/scheduling/answers/set-reminders.component');
    await this.open(SetRemindersComponent, { scheduledEvent });
  }

  /** True when it was deleted. The caller has checked that the session is still to come. */
  async delete(scheduledEvent: ScheduledEvent) {
    const { SessionDeleteActionComponent } = await import('@pages/scheduling/help/session-delete-action.component');
    return this.open(SessionDeleteActionComponent, { scheduledEvent });
  }

  /** Once a client's session is gone: the next step. */
  async offerHelp(participantAttendee: Attendee | undefined, channelUrl: string): Promise<void> {
    const { SessionCancellationHelpComponent } =
      await import('@pages/scheduling/help/session-cancellation-help.component');
    await this.open(SessionCancellationHelpComponent, { participantAttendee, channelUrl });
  }

  /** What a client wants in place of a session that won't take place. */
  async offerReplacement(replacementType: 'create_lmj' | 'create_regular_job', isCancellationDateEnabled: boolean) {
    const { FindReplacementSupportProviderDialogComponent } =
      await import('@pages/scheduling/replacement/find-replacement-support-provider-dialog.component');
    const dialog = this.queue.addDialogToQueue({
      component: FindReplacementSupportProviderDialogComponent,
      cssClass: 'fullpage-modal',
      componentProps: { isCancellationDateEnabled, replacementType },
    });
    return (await firstValueFrom(dialog, { defaultValue: undefined }))?.data?.redirectToJobCreation;
  }

  async contact(): Promise<void> {
    const { ContactForHelpComponent } = await import('@pages/scheduling/help/contact-for-help.component');
    await this.open(ContactForHelpComponent);
  }

  /** What waits for the person's answer. */
  async showWaiting(scheduledEvents: ScheduledEvent[]): Promise<void> {
    const { CalendarUpdatesComponent, calendarUpdates } =
      await import('@pages/scheduling/calendar-updates/calendar-updates.component');
    await this.overlays.modal({
      component: CalendarUpdatesComponent,
      id: calendarUpdates,
      cssClass: 'fullpage-modal',
      componentProps: { scheduledEvents },
    });
  }

  private async openEditor(session: EditedSession, sessionAction: Extract<SessionAction, 'edit' | 'reschedule'>) {
    const { PlanSessionEditComponent } =
      await import('@pages/scheduling/plan-session-edit/plan-session-edit.component');
    return this.open(PlanSessionEditComponent, { ...session, sessionAction });
  }

  private async open<Dialog>(component: Type<Dialog>, componentProps?: InputsOf<Dialog>) {
    const modal = await this.overlays.modal({ component, cssClass: 'fullpage-modal', componentProps });
    return (await modal.closed).data;
  }
}
