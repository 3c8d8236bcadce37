import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { AddSupportHoursDirective } from '@components/scheduling/add-support-hours.directive';
import { DeletePlannedSessionDirective } from '@components/scheduling/delete-planned-session.directive';
import { SessionSummaryComponent } from '@components/scheduling/session-summary.component';
import { TimesheetTileComponent } from '@components/timesheets/timesheet-tile.component';
import { isRequestEnded } from '@core/api';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { selectResolvedFeatureFlags } from '@core/flags/feature-flag.resolver';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import { injectOwnPage } from '@core/routes/own-page';
import {
  getDeclinedRescheduleRequest,
  getPendingRescheduleRequest,
  hasAttendeeDeclined,
  timesAskedAbout,
  withProposedTime,
} from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SchedulingService, type SessionRecord } from '@domains/scheduling/scheduling.service';
import { SessionActions } from '@domains/scheduling/session-actions';
import type { ScheduledEventEditOptions } from '@domains/scheduling/session-changes.generated';
import { SessionLiveUpdateService } from '@domains/scheduling/session-live-update.service';
import { AuthService } from '@core/session';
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
import { ReplacementJobsService } from '../replacement/replacement-jobs.service';
import { ViewSessionDetailsJobBannerComponent } from '../replacement/view-session-details-job-banner.component';
import { injectSessionRecord } from '../session-record';
import { askForScope } from './ask-for-scope';
import { PlanSessionDetailBannerComponent, type ProposalAnswer } from './plan-session-detail-banner.component';
import { hasStarted, replacementJobContext, replacementTypeFor, setActionButtons } from './session-page-rules';

type ShownSession = ReturnType<PlanSessionDetailComponent['describe']>;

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
  /** A change of the session can give it another key. */
  private derivedUniqueId = this.route.snapshot.params['derivedUniqueId'] as string;
  /** What is new is told by a dialog over the page. */
  private isActing = false;
  protected readonly record = injectSessionRecord(() => this.derivedUniqueId, {
    words: { header: "Can't load the screen. Please try again later." },
    // Another time that is proposed has a banner.
    agreedTo: event => {
      const roles = this.schedulingService.getAttendeesAndScheduleByMe(event);
      return this.isActing || roles.scheduledByMe ? undefined : timesAskedAbout(event, roles);
    },
  });
  /** What the page shows of the record. */
  protected readonly session = computed(() => {
    const event = this.record.value();
    return event && !this.record.isGone() ? this.describe(event) : undefined;
  });

  private readonly ownPage = injectOwnPage();
  private readonly opening = new SingleFlight();
  private readonly acting = new SingleFlight();

  constructor() {
    inject(SessionLiveUpdateService)
      .listenToLiveUpdate$()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.ownPage.isOnTop() && void this.load());
  }

  ionViewWillEnter(): void {
    void this.load();
  }

  /** Who knows already that the other one is out isn't asked again whether the session can go. */
  protected readonly load = async (): Promise<void> => {
    const isKnown = this.session()?.isOtherOut;
    this.isLoadingInProgress.set(true);
    await this.record.load();
    this.isLoadingInProgress.set(false);
    if (!isKnown) void this.offerToDelete();
  };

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
        handler: () => void this.act(() => this.dialogs.setReminders(event)),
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
    return this.actInTime('update', async ({ event, other, firstName }) => {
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
    return this.actInTime('accept', ({ event }) => this.dialogs.accept(event));
  }

  /** The page goes first; what is offered in place of the session outlives it. */
  protected cancelOrDeclineSession(): Promise<void> {
    const action = this.session()!.scheduledByMe ? SessionActions.Cancel : SessionActions.Decline;
    return this.actInTime(action, async ({ event, own, other }) => {
      const result = await this.dialogs.act(event, other, action);
      if (!result || result === true) return;
      await this.locationBack();
      const isEnabled = this.isCancellationDateEnabled();
      const changed = result.scheduledEvent?.scheduledEventAttendees?.find(({ id }) => id === own?.id);
      if (!this.isClient && (isEnabled || !changed?.canCreateReplacementLmj)) return;
      await this.replacementJobs.offer(event.derivedUniqueId, replacementTypeFor(event.startingAt), isEnabled);
    });
  }

  protected respondToRescheduleRequest(answer: ProposalAnswer): Promise<void> {
    return this.actInTime('reschedule', async ({ event }) => {
      const result = await this.dialogs.answerProposal(event, answer);
      this.derivedUniqueId = result?.derivedUniqueId || this.derivedUniqueId;
    });
  }

  protected async showRemoveProposedTimeAlert(): Promise<void> {
    const isSure = await this.overlays.ask({
      header: 'Remove proposed time?',
      message: 'The session will revert back to the previous time for you to accept, decline or reschedule.',
      no: 'No',
      yes: 'YES, REMOVE',
    });
    if (isSure) await this.act(() => this.deleteRescheduleRequest());
  }

  /** The person has read that the proposed time was declined. */
  protected removeDeclinedRescheduleRequest(): Promise<void> {
    return this.act(async ({ event }) => {
      const remove = () =>
        this.schedulingService.deleteScheduledEventRescheduleRequest(getDeclinedRescheduleRequest(event)!.id);
      const isRemoved = (standing?: SessionRecord) => !standing || !getDeclinedRescheduleRequest(standing);
      try {
        await this.record.answer(remove, isRemoved);
      } catch (failure) {
        await this.overlays.tellFailure(failure);
      }
    });
  }

  /** Without the chat's address there is no chat to open. */
  protected async redirectToConversation(): Promise<void> {
    const channelUrl = this.record.value()?.channelUrl;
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
  protected locationBack(): Promise<void> {
    return this.ownPage.leave('/event-list');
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
    const session = this.session();
    if (!session?.isOtherOut || session.replacement || hasStarted(session.event)) return;
    await this.overlays.alertsRead();
    if (this.ownPage.isOnTop() && !(await this.overlays.isPageCovered())) {
      await this.opening.run(() => this.openDeleteSessionModal(session.event));
    }
  }

  private async delete(): Promise<void> {
    const { event } = this.session()!;
    if (!hasStarted(event)) return this.openDeleteSessionModal(event);
    await this.overlays.alert(notice('', "Can't delete planned session. Session is in the past."));
  }

  private async openDeleteSessionModal(event: SessionRecord): Promise<void> {
    if (await this.dialogs.delete(event)) await this.locationBack();
  }

  private edit(): Promise<void> {
    return this.actInTime('update', async ({ event, detail }) => {
      const scope = event.isRecurring ? await askForScope(this.overlays, detail) : 'single_occurrence';
      if (!scope || this.refuseInPast('update')) return;
      this.derivedUniqueId = (await this.dialogs.edit(this.editOf(event, scope))) ?? this.derivedUniqueId;
    });
  }

  private editOf({ derivedUniqueId, isRecurring }: SessionRecord, occurrenceType: ScheduledEventEditOptions) {
    return { derivedUniqueId, occurrenceType, isRecurrence: !!isRecurring };
  }

  private async deleteRescheduleRequest(): Promise<void> {
    const { event } = this.session()!;
    const remove = () =>
      this.schedulingService.deleteScheduledEventRescheduleRequest(getPendingRescheduleRequest(event)!.id);
    // Without the proposal and at another time it was accepted meanwhile.
    const isRemoved = (standing?: SessionRecord) =>
      !!standing && !getPendingRescheduleRequest(standing) && standing.startingAt === event.startingAt;
    try {
      await this.record.answer(remove, isRemoved);
    } catch (failure) {
      if (isRequestEnded(failure)) return;
      const isAgain = await this.overlays.ask({
        header: 'Unable to remove proposed time',
        message: 'There was a technical issue on our end.',
        no: 'CANCEL',
        yes: 'RETRY',
        mood: 'error',
      });
      if (isAgain) await this.deleteRescheduleRequest();
    }
  }

  /** One thing at a time. The session is read anew after it. */
  private async act(work: (session: ShownSession) => Promise<unknown>): Promise<void> {
    this.isActing = true;
    try {
      await this.acting.run(async () => void (await work(this.session()!)));
      if (this.ownPage.isOnTop()) await this.load();
    } finally {
      this.isActing = false;
    }
  }

  /** Nothing can be done any more about a session that has begun. */
  private actInTime(verb: string, work: (session: ShownSession) => Promise<unknown>): Promise<void> {
    return this.act(async session => this.refuseInPast(verb) || work(session));
  }

  private refuseInPast(verb: string): boolean {
    const isPast = hasStarted(this.session()!.event);
    if (isPast) void this.overlays.alert(notice(`Can't ${verb} planned session. Session is in the past.`));
    return isPast;
  }
}
