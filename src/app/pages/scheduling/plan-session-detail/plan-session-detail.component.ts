import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { AddSupportHoursDirective } from '@components/scheduling/add-support-hours.directive';
import { DeletePlannedSessionDirective } from '@components/scheduling/delete-planned-session.directive';
import { SessionSummaryComponent } from '@components/scheduling/session-summary.component';
import { TimesheetTileComponent } from '@components/timesheets/timesheet-tile.component';
import { GraphQlErrorCode, hasGraphQlErrorCode, isNotFound, isRequestEnded } from '@core/api';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { selectResolvedFeatureFlags } from '@core/flags/feature-flag.resolver';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import {
  getDeclinedRescheduleRequest,
  getPendingRescheduleRequest,
  hasAttendeeDeclined,
  withProposedTime,
} from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { SessionActions } from '@domains/scheduling/session-actions';
import type { ScheduledEventEditOptions } from '@domains/scheduling/session-changes.generated';
import { SessionLiveUpdateService } from '@domains/scheduling/session-live-update.service';
import { AuthService } from '@core/session';
import { Latest } from '@core/util/latest';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarComponent } from '@shared/avatars/user-avatar.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import type { Observable } from 'rxjs';
import { injectTellChanged } from '../answers/reply-as-read';
import { ReplacementJobsService } from '../replacement/replacement-jobs.service';
import { ViewSessionDetailsJobBannerComponent } from '../replacement/view-session-details-job-banner.component';
import { askForScope } from './ask-for-scope';
import { PlanSessionDetailBannerComponent, type ProposalAnswer } from './plan-session-detail-banner.component';
import {
  hasStarted,
  replacementJobContext,
  replacementTypeFor,
  type SessionRecord,
  setActionButtons,
} from './session-page-rules';

/** Why the session is read. */
type Reason = 'asked' | 'changed here' | 'changed there';
type ShownSession = ReturnType<PlanSessionDetailComponent['describe']>;

const gone = {
  heading: "Can't find session details",
  msg: 'The support session was deleted from your calendar.',
};

/** One planned session, and all that its two people can do about it. */
@Component({
  selector: 'app-plan-session-detail',
  imports: [
    AddSupportHoursDirective,
    ButtonComponent,
    CleanSlateComponent,
    DeletePlannedSessionDirective,
    HeadingComponent,
    IonButtons,
    IonChip,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    NotLoadedComponent,
    PageHeaderComponent,
    PlanSessionDetailBannerComponent,
    SessionSummaryComponent,
    TimesheetTileComponent,
    UserAvatarComponent,
    ViewSessionDetailsJobBannerComponent,
  ],
  templateUrl: './plan-session-detail.component.html',
  styleUrl: './plan-session-detail.component.scss',
})
export class PlanSessionDetailComponent {
  private readonly schedulingService = inject(SchedulingService);
  private readonly dialogs = inject(SchedulingDialogsService);
  private readonly replacementJobs = inject(ReplacementJobsService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly auth = inject(AuthService);
  private readonly route = inject(ActivatedRoute);
  private readonly featureFlags = toSignal(selectResolvedFeatureFlags(this.route.data));

  protected readonly isCarer = this.auth.userIs('carer');
  private readonly isClient = this.auth.userIs('consumer');
  protected readonly isCancellationDateEnabled = computed(
    () => !!this.featureFlags()?.[FeatureFlagKey.NETWORKERS_POST_JOBS_FROM_MANAGE_SESSIONS_BASED_ON_CANCELLATION_DATE],
  );

  protected readonly isLoadingInProgress = signal(true);
  protected readonly cleanSlate = signal<{ heading: string; msg: string } | undefined>(undefined);
  protected readonly scheduledEvent = signal<SessionRecord | undefined>(undefined);
  /** What the page shows of the record. */
  protected readonly session = computed(() => {
    const event = this.scheduledEvent();
    return event && this.describe(event);
  });

  /** A change of the session can give it another key. */
  private derivedUniqueId = this.route.snapshot.params['derivedUniqueId'] as string;
  private isInView = false;
  private readonly latest = new Latest();
  private readonly opening = new SingleFlight();
  private readonly tellChanged = injectTellChanged();
  private readonly acting = new SingleFlight();

  constructor() {
    const follow = (changes: Observable<unknown>, reason: Reason) =>
      changes.pipe(takeUntilDestroyed()).subscribe(() => this.isInView && void this.load(reason));
    follow(inject(SessionLiveUpdateService).listenToLiveUpdate$(), 'changed there');
    follow(this.schedulingService.changes.all$, 'changed here');
  }

  ionViewWillEnter(): void {
    this.isInView = true;
    void this.refresh();
  }

  ionViewWillLeave(): void {
    this.isInView = false;
  }

  protected readonly refresh = (): Promise<void> => this.load('asked');

  protected openGuidanceModal(): void {
    void this.opening.run(() => this.dialogs.explain());
  }

  protected openActionOptionActionSheet(): void {
    const { event, scheduledByMe, isOtherOut, firstName } = this.session()!;
    const entries = [
      {
        text: 'Reschedule',
        icon: 'zv-clock-line',
        isShown: !scheduledByMe && !hasAttendeeDeclined(event),
        handler: () => void this.rescheduleSession(),
      },
      { text: 'Edit', icon: 'zv-edit-2-line', isShown: scheduledByMe && !isOtherOut, handler: () => void this.edit() },
      {
        text: scheduledByMe ? 'Cancel' : 'Decline',
        icon: 'zv-trash-2-line',
        isShown: !isOtherOut,
        handler: () => void this.cancelOrDeclineSession(),
      },
      {
        text: 'Set reminder',
        icon: 'zv-bell-line',
        isShown: !isOtherOut,
        handler: () => void this.dialogs.setReminders(event),
      },
      { text: 'Delete session', icon: 'zv-trash-2-line', isShown: isOtherOut, handler: () => void this.delete() },
      {
        text: `Message ${firstName}`,
        icon: 'zv-email-line',
        isShown: true,
        handler: () => void this.redirectToConversation(),
      },
    ];
    const shown = entries.filter(({ isShown }) => isShown).map(({ text, icon, handler }) => ({ text, icon, handler }));
    void this.opening.run(async () => {
      await this.overlays.actionSheet({ buttons: [...shown, { text: 'Close', role: 'cancel' }] });
    });
  }

  protected rescheduleSession(): Promise<void> {
    return this.act('update', async ({ event, other, firstName }) => {
      const result = event.isRecurring
        ? await this.dialogs.act(event, other, SessionActions.Reschedule)
        : await this.dialogs.proposeTime(this.editOf(event, 'single_occurrence'));
      if (result !== true) return;
      await this.overlays.alert({
        header: 'Your proposed new time has been sent',
        message: `If ${firstName} accepts, your calendar will update automatically.`,
        buttons: [{ text: 'OK, GOT IT' }],
        mood: 'success',
      });
    });
  }

  protected acceptPlannedSession(): Promise<void> {
    return this.act('accept', ({ event }) => this.dialogs.accept(event));
  }

  /** The page goes first; what is offered in place of the session outlives it. */
  protected cancelOrDeclineSession(): Promise<void> {
    const action = this.session()!.scheduledByMe ? SessionActions.Cancel : SessionActions.Decline;
    return this.act(action, async ({ event, own, other }) => {
      const result = await this.dialogs.act(event, other, action);
      if (!result || result === true) return;
      await this.locationBack();
      const isEnabled = this.isCancellationDateEnabled();
      const changed = result.scheduledEvent.scheduledEventAttendees?.find(({ id }) => id === own?.id);
      if (!this.isClient && (isEnabled || !changed?.canCreateReplacementLmj)) return;
      await this.replacementJobs.offer(event.derivedUniqueId, replacementTypeFor(event.startingAt), isEnabled);
    });
  }

  protected respondToRescheduleRequest(answer: ProposalAnswer): Promise<void> {
    return this.act('reschedule', async ({ event }) => {
      const result = await this.dialogs.answerProposal(event, answer);
      if (result?.success) await this.adopt(result.derivedUniqueId);
    });
  }

  protected async showRemoveProposedTimeAlert(): Promise<void> {
    const isSure = await this.overlays.ask({
      header: 'Remove proposed time?',
      message: 'The session will revert back to the previous time for you to accept, decline or reschedule.',
      no: 'No',
      yes: 'YES, REMOVE',
    });
    if (isSure) await this.acting.run(() => this.deleteRescheduleRequest());
  }

  /** The person has read that the proposed time was declined. */
  protected removeDeclinedRescheduleRequest(): Promise<void> {
    return this.acting.run(async () => {
      const request = getDeclinedRescheduleRequest(this.scheduledEvent()!);
      if (!request) return;
      try {
        await this.schedulingService.deleteScheduledEventRescheduleRequest(request.id);
      } catch (failure) {
        if (isNotFound(failure)) return this.refresh();
        await this.overlays.tellFailure(failure);
      }
    });
  }

  /** Without the chat's address there is no chat to open. */
  protected async redirectToConversation(): Promise<void> {
    const channelUrl = this.scheduledEvent()?.channelUrl;
    if (channelUrl) await this.navController.navigateForward(`/conversation/${channelUrl}`);
    else await this.overlays.alert(notice('Error', actionFailed));
  }

  protected showAllSupportHours(): void {
    void this.navController.navigateForward('/timesheets');
  }

  protected viewCalendar(): void {
    void this.navController.navigateBack('/event-list');
  }

  /** Who came by a push has nothing to go back to but the calendar. */
  protected async locationBack(): Promise<void> {
    if (!(await this.navController.pop())) await this.navController.navigateBack('/event-list');
  }

  /** Nobody is disturbed by what they know already, nor by a failure while there is a session to see. */
  private async load(reason: Reason): Promise<void> {
    const isKnown = reason !== 'asked' && this.session()?.isOtherOut;
    if (reason !== 'changed there') this.isLoadingInProgress.set(true);
    try {
      const event = await this.latest.ask(() => this.schedulingService.getScheduleEventDetail(this.derivedUniqueId));
      if (event === undefined) return;
      if (!event) throw new Error('The back end gave no session');
      this.derivedUniqueId = event.derivedUniqueId;
      this.scheduledEvent.set(event);
      this.isLoadingInProgress.set(false);
      if (!isKnown) void this.offerToDelete();
    } catch (failure) {
      this.isLoadingInProgress.set(false);
      if (hasGraphQlErrorCode(failure, GraphQlErrorCode.CALENDAR_SESSION_RECORD_NOT_FOUND)) {
        // What this person has just done gives it another key, or leads away from here.
        if (reason === 'changed here') return;
        this.scheduledEvent.set(undefined);
        this.cleanSlate.set(gone);
      } else if (reason === 'asked' && !this.scheduledEvent()) {
        await this.overlays.tellFailure(failure, {
          header: "Can't load the screen. Please try again later.",
        });
      }
    }
  }

  private describe(event: SessionRecord) {
    const roles = this.schedulingService.getAttendeesAndScheduleByMe(event);
    const { scheduledByMe, currentAttendee: own, participantAttendee: other } = roles;
    const isCancellationDateEnabled = this.isCancellationDateEnabled();
    const proposed = scheduledByMe || hasAttendeeDeclined(event) ? undefined : getPendingRescheduleRequest(event);
    return {
      event,
      scheduledByMe,
      own,
      other,
      firstName: other?.user.firstName,
      avatarList: [other, own].map(attendee => ({
        name: attendee?.user.fullName,
        avatar: attendee?.user.avatar?.small,
      })),
      detail: this.schedulingService.parseRecurrenceDetail(event, other?.id),
      proposedDetail:
        proposed && this.schedulingService.parseRecurrenceDetail(withProposedTime(event, proposed), other?.id),
      supportHours: event.scheduleType?.supportHours ?? [],
      isOtherOut: other?.rsvp === 'no',
      buttons: setActionButtons(event, roles, this.isCarer),
      replacement: replacementJobContext(event, roles, { isClient: this.isClient, isCancellationDateEnabled }),
    };
  }

  /** What the other one refused is to go from the calendar, unless a job can replace it. */
  private async offerToDelete(): Promise<void> {
    const { event, isOtherOut, replacement } = this.session()!;
    if (!isOtherOut || replacement || hasStarted(event)) return;
    if (this.isInView && !(await this.overlays.isPageCovered())) await this.openDeleteSessionModal(event);
  }

  private async delete(): Promise<void> {
    const event = this.scheduledEvent()!;
    if (!hasStarted(event)) return this.openDeleteSessionModal(event);
    await this.overlays.alert(notice('', "Can't delete planned session. Session is in the past."));
  }

  private async openDeleteSessionModal(event: SessionRecord): Promise<void> {
    if (await this.dialogs.delete(event)) await this.locationBack();
  }

  private edit(): Promise<void> {
    return this.act('update', async ({ event, detail }) => {
      const scope = event.isRecurring ? await askForScope(this.overlays, detail) : 'single_occurrence';
      if (scope) await this.editSession(scope);
    });
  }

  private async editSession(occurrenceType: ScheduledEventEditOptions): Promise<void> {
    if (this.refuseInPast('update')) return;
    const derivedUniqueId = await this.dialogs.edit(this.editOf(this.scheduledEvent()!, occurrenceType));
    if (derivedUniqueId) await this.adopt(derivedUniqueId);
  }

  private editOf({ derivedUniqueId, isRecurring }: SessionRecord, occurrenceType: ScheduledEventEditOptions) {
    return { derivedUniqueId, occurrenceType, isRecurrence: !!isRecurring };
  }

  private async deleteRescheduleRequest(): Promise<void> {
    const request = getPendingRescheduleRequest(this.scheduledEvent()!);
    try {
      const answer = request && (await this.schedulingService.deleteScheduledEventRescheduleRequest(request.id));
      if (answer?.status) return;
    } catch (failure) {
      if (isRequestEnded(failure)) return;
      if (isNotFound(failure)) return this.tellChanged();
    }
    const isAgain = await this.overlays.ask({
      header: 'Unable to remove proposed time',
      message: 'There was a technical issue on our end.',
      no: 'CANCEL',
      yes: 'RETRY',
      mood: 'error',
    });
    if (isAgain) await this.deleteRescheduleRequest();
  }

  /** The session goes on under this key, or under its own when there is none. */
  private adopt(derivedUniqueId: string): Promise<void> {
    this.derivedUniqueId = derivedUniqueId || this.derivedUniqueId;
    return this.refresh();
  }

  /** One thing at a time, and none about a session that has begun. */
  private act(verb: string, work: (session: ShownSession) => Promise<unknown>): Promise<void> {
    return this.acting.run(async () => {
      if (!this.refuseInPast(verb)) await work(this.session()!);
    });
  }

  private refuseInPast(verb: string): boolean {
    const isPast = hasStarted(this.scheduledEvent()!);
    if (isPast) void this.overlays.alert(notice(`Can't ${verb} planned session. Session is in the past.`));
    return isPast;
  }
}
