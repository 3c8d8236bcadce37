import { inject, Service, type Type } from '@angular/core';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import type { InvitedIn } from '@domains/scheduling/invited-in';
import type { Attendee, ScheduledEvent } from '@domains/scheduling/planned-session';
import type { SessionAction } from '@domains/scheduling/session-actions';
import type { ScheduledEventEditOptions, WrittenEventFragment } from '@domains/scheduling/session-changes.generated';
import type { ScheduledEventDetail } from '@domains/scheduling/session-detail';
import { firstValueFrom } from 'rxjs';
import { ReplacementJobsService } from './replacement/replacement-jobs.service';
import type { SessionReplacementJobBannerType } from './session-names';

type RepliedAttendee = Pick<Attendee, 'id' | 'rsvp' | 'canCreateReplacementLmj'> & { user: { id: string } };

/** How a cancelled or declined session came back from the back end. */
export interface CancelledSession {
  action: 'cancel' | 'decline';
  scheduledEvent: WrittenEventFragment & { scheduledEventAttendees: RepliedAttendee[] | null };
}

interface CancelledOrDeclined {
  scheduledEvent: ScheduledEvent;
  participantAttendee?: Attendee;
  sessionAction: SessionAction;
  scheduledEventDetail: ScheduledEventDetail;
  scheduledEventEditOptions: ScheduledEventEditOptions;
}

export interface ProposalAnswer {
  success: boolean;
  /** Of the session at its new time; empty when it keeps the old one. */
  derivedUniqueId: string;
}

interface EditedSession {
  derivedUniqueId: string;
  occurrenceType: ScheduledEventEditOptions;
  /** It belongs to a series. */
  isRecurrence: boolean;
}

/** Opens what people fill in about their sessions. Each promise gives what it ended with, nothing when they left it. */
@Service()
export class SessionModalsService {
  private readonly overlays = inject(OverlaysService);
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly replacementJobs = inject(ReplacementJobsService);

  /** Who shows sessions learns of a new one through `onRefreshScheduledEvents`. */
  async plan(invitedIn: InvitedIn, otherUserId?: string): Promise<void> {
    const { PlanSessionComponent } = await import('./plan-session/plan-session.component');
    await this.open(PlanSessionComponent, { invitedIn, otherUserId });
  }

  /** Gives the key of the changed session, which can be a new one. */
  async edit(session: EditedSession): Promise<string | undefined> {
    const { PlanSessionEditComponent } = await import('./plan-session-edit/plan-session-edit.component');
    return this.open<string>(PlanSessionEditComponent, { ...session, sessionAction: 'edit' });
  }

  /** True when the proposal was sent. */
  async proposeTime(session: EditedSession): Promise<true | 'back' | undefined> {
    const { PlanSessionEditComponent } = await import('./plan-session-edit/plan-session-edit.component');
    return this.open<true | 'back'>(PlanSessionEditComponent, { ...session, sessionAction: 'reschedule' });
  }

  /** Asks first whether it is meant for this session or for all that follow. True after a proposal of a new time. */
  async act(
    scheduledEvent: ScheduledEvent,
    participantAttendee: Attendee | undefined,
    sessionAction: Extract<SessionAction, 'cancel' | 'decline' | 'reschedule'>,
  ): Promise<CancelledSession | true | undefined> {
    const { PlanSessionActionsComponent } = await import('./answers/plan-session-actions.component');
    return this.open(PlanSessionActionsComponent, { scheduledEvent, participantAttendee, sessionAction });
  }

  /** Nothing to go back to the question before it, the action "close" to end that, too. */
  async giveReason(session: CancelledOrDeclined): Promise<CancelledSession | { action: 'close' } | undefined> {
    const { PlanSessionActionReasonComponent } = await import('./answers/plan-session-action-reason.component');
    return this.open(PlanSessionActionReasonComponent, session);
  }

  /** True when the session was accepted. */
  async accept(scheduledEvent: ScheduledEvent): Promise<true | undefined> {
    const { SessionAcceptActionComponent } = await import('./answers/session-accept-action.component');
    return this.open(SessionAcceptActionComponent, { scheduledEvent });
  }

  async answerProposal(
    scheduledEvent: ScheduledEvent,
    rescheduleResponseAction: Extract<SessionAction, 'accept_reschedule' | 'decline_reschedule'>,
  ): Promise<ProposalAnswer | undefined> {
    const { SessionRescheduleResponseComponent } = await import('./answers/session-reschedule-response.component');
    return this.open(SessionRescheduleResponseComponent, { scheduledEvent, rescheduleResponseAction });
  }

  /** True when it was saved. */
  async setReminders(scheduledEvent: ScheduledEvent): Promise<boolean | undefined> {
    const { SetRemindersComponent } = await import('./answers/set-reminders.component');
    return this.open(SetRemindersComponent, { scheduledEvent });
  }

  /** True when it was deleted. The caller has checked that the session is still to come. */
  async delete(scheduledEvent: ScheduledEvent): Promise<true | undefined> {
    const { SessionDeleteActionComponent } = await import('./help/session-delete-action.component');
    return this.open(SessionDeleteActionComponent, { scheduledEvent });
  }

  /** Offers a client a job in place of the session, and goes to it. Outlives the page that asks. */
  async offerReplacement(
    derivedUniqueId: string,
    replacementType: Extract<SessionReplacementJobBannerType, 'create_lmj' | 'create_regular_job'>,
    isCancellationDateEnabled: boolean,
  ): Promise<void> {
    const { FindReplacementSupportProviderDialogComponent } =
      await import('./replacement/find-replacement-support-provider-dialog.component');
    const dialog = this.modalDialogService.addDialogToQueue<{ redirectToJobCreation?: string }>({
      component: FindReplacementSupportProviderDialogComponent,
      cssClass: 'fullpage-modal',
      componentProps: { isCancellationDateEnabled, replacementType },
    });
    const wanted = (await firstValueFrom(dialog, { defaultValue: undefined }))?.data?.redirectToJobCreation;
    if (wanted === 'RegularJob') await this.replacementJobs.createRegularJob(derivedUniqueId);
    else if (wanted) await this.replacementJobs.createLastMinuteJob(wanted, derivedUniqueId);
  }

  private async open<Result>(component: Type<unknown>, componentProps: object): Promise<Result | undefined> {
    const modal = await this.overlays.modal<Result>({ component, cssClass: 'fullpage-modal', componentProps });
    return (await modal.closed).data as Result | undefined;
  }
}
