import { Component, computed, DestroyRef, ElementRef, inject, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { EventCalendarComponent } from '@components/scheduling/event-calendar.component';
import { EventCardComponent } from '@components/scheduling/event-card.component';
import { ManagePublicHolidayBannerComponent } from '@components/scheduling/manage-public-holiday-banner.component';
import { PublicHolidayCardComponent } from '@components/scheduling/public-holiday-card.component';
import { AccountService } from '@core/account/account.service';
import { AgreementsService } from '@domains/agreements/agreements.service';
import { type DateTime, dateText, now, onDevice, toUtcText, weekOf } from '@core/dates';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { selectResolvedFeatureFlags } from '@core/flags/feature-flag.resolver';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectOwnPage } from '@core/routes/own-page';
import { InvitedInEnum } from '@domains/scheduling/invited-in';
import { earliestFirst, type ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { type PublicHoliday, SchedulingService } from '@domains/scheduling/scheduling.service';
import { SessionLiveUpdateService } from '@domains/scheduling/session-live-update.service';
import type { DayCell } from '@domains/scheduling/week-days';
import { AuthService } from '@core/session';
import { injectIntoSight } from '@core/util/into-sight';
import { afterPaint } from '@core/util/after-paint';
import { Latest } from '@core/util/latest';
import { SingleFlight } from '@core/util/single-flight';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateContainerComponent } from '@shared/clean-slate/clean-slate-container.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { EmailCallContactComponent } from '@shared/contact-tile/email-call-contact.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { daysWith, firstSessions, groupEventsByDates } from './shown-week';

interface CleanSlate {
  heading: string;
  msg: string;
  /** Only for who has nobody to plan with. */
  actionText?: string;
}

interface Week {
  cells: DayCell[];
  events: ScheduledEvent[];
  holidays: PublicHoliday[];
}

const cardsInSight = 5;
const pauseBetweenMs = 50;

const dayText = (date: DateTime) => dateText(date, 'isoDate');
const mondayOf = (date: string) => weekOf(onDevice(date)).start;

/** The planned sessions of a week, and the way to plan one. */
@Component({
  selector: 'app-event-list',
  imports: [
    ButtonComponent,
    CleanSlateComponent,
    CleanSlateContainerComponent,
    EmailCallContactComponent,
    EventCalendarComponent,
    EventCardComponent,
    HeadingComponent,
    IonBackButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonProgressBar,
    IonRefresher,
    IonRefresherContent,
    IonTitle,
    IonToolbar,
    ManagePublicHolidayBannerComponent,
    NotLoadedComponent,
    PublicHolidayCardComponent,
  ],
  templateUrl: './event-list.component.html',
  styleUrl: './event-list.component.scss',
})
export class EventListComponent implements OnInit {
  private readonly schedulingService = inject(SchedulingService);
  private readonly liveUpdates = inject(SessionLiveUpdateService);
  private readonly agreementsService = inject(AgreementsService);
  private readonly accountService = inject(AccountService);
  private readonly dialogs = inject(SchedulingDialogsService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly bringIntoSight = injectIntoSight();
  private readonly featureFlags = toSignal(selectResolvedFeatureFlags(inject(ActivatedRoute).data));

  protected readonly isCarer = inject(AuthService).userIs('carer');
  protected readonly isAccountApproved = signal(false);
  protected readonly hasAgreement = signal(false);
  private readonly scheduledEventsExists = signal(false);
  private readonly hasEventsAfter = signal(false);

  private today = dayText(now());
  protected readonly selectedDate = signal(this.today);
  protected readonly month = computed(() => onDevice(this.selectedDate()).monthLong);
  protected readonly isOpening = signal(true);
  /** Nobody knows yet what there is to show. */
  protected readonly hasFailed = signal(false);
  protected readonly isWeekLoading = signal(false);
  private readonly week = signal<Week | undefined>(undefined);
  protected readonly isWeekMissing = computed(
    () => this.scheduledEventsExists() && !this.week() && !this.isWeekLoading(),
  );

  protected readonly groupByEvents = computed(() => {
    const week = this.week();
    return week && groupEventsByDates(week.events, week.cells);
  });
  protected readonly days = computed(() => {
    const week = this.week();
    return week ? daysWith(this.groupByEvents()!, week.holidays, week.cells) : [];
  });
  private readonly drawnCount = signal(Infinity);
  protected readonly drawnDays = computed(() => firstSessions(this.days(), this.drawnCount()));
  protected readonly isHolidayBannerShown = computed(
    () =>
      this.isAccountApproved() && !!this.featureFlags()?.[FeatureFlagKey.NETWORKERS_MANAGE_UPCOMING_HOLIDAY_SUPPORT],
  );
  protected readonly isWaitingForApproval = computed(() => this.isCarer && !this.isAccountApproved());
  protected readonly cleanSlate = computed(() => this.chooseCleanSlate());

  private hasBeenLoadedAtLeastOnce = false;
  private readonly ownPage = injectOwnPage();
  private readonly latestWeek = new Latest();
  private readonly starting = new SingleFlight();
  private readonly opening = new SingleFlight();

  async ngOnInit(): Promise<void> {
    this.schedulingService.changes.all$.pipe(takeUntilDestroyed(this.destroyRef)).subscribe(() => void this.refresh());
    this.liveUpdates
      .listenToLiveUpdate$()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(async update => {
        // The first session of all ends every week's emptiness.
        if (!this.scheduledEventsExists()) return this.refresh();
        if (await this.liveUpdates.isAboutWeekOf(onDevice(this.selectedDate()), update)) await this.refresh();
      });
    await this.start();
  }

  ionViewWillEnter(): void {
    void this.refresh();
  }

  protected async refresh(pull?: { target: { complete(): unknown } }): Promise<void> {
    try {
      // The approval or the first agreement may have come since.
      if (!this.hasBeenLoadedAtLeastOnce) return await this.start();
      const exists = await this.schedulingService.checkScheduledEventsExists();
      this.scheduledEventsExists.set(exists);
      this.followToday();
      if (!exists) this.week.update(week => week && { ...week, events: [] });
      else if (!this.isWaitingForApproval())
        void this.fetchWeekData(this.selectedDate(), { isRefresh: true, isTold: !!pull });
    } catch (failure) {
      // What is shown stays. Only who asked for more is told.
      if (pull) void this.overlays.tellFailure(failure);
    } finally {
      pull?.target.complete();
    }
  }

  protected readonly loadWeek = () => this.fetchWeekData(this.selectedDate());

  protected goToToday(): Promise<void> {
    return this.fetchWeekData(dayText(now()));
  }

  /** Back in the current week, today is chosen. */
  protected nextPreviousWeek(step: 1 | -1): Promise<void> {
    const monday = mondayOf(this.selectedDate()).plus({ weeks: step });
    return monday.hasSame(now(), 'week') ? this.goToToday() : this.fetchWeekData(dayText(monday));
  }

  protected onDaySelection({ day, dateString }: DayCell): void {
    if (!day) return;
    this.selectedDate.set(dateString);
    this.showSelectedDay();
  }

  protected openSession({ derivedUniqueId }: ScheduledEvent): void {
    void this.navController.navigateForward(['/plan-session/plan-session-detail', derivedUniqueId]);
  }

  protected planASession(): void {
    void this.opening.run(() => this.dialogs.plan(InvitedInEnum.InCalendar));
  }

  protected openGuidance(): void {
    void this.opening.run(() => this.dialogs.explain());
  }

  protected findOthers(): void {
    void this.navController.navigateForward(this.isCarer ? '/tabs/jobs' : '/search/triage');
  }

  protected readonly start = () =>
    this.starting.run(async () => {
      this.hasFailed.set(false);
      await this.open();
      this.isOpening.set(false);
    });

  private async open(): Promise<void> {
    const listName = this.isCarer ? 'myClients' : 'myWorkers';
    try {
      const [account, list] = await Promise.all([
        this.accountService.account(),
        this.agreementsService.getActiveAgreementList(listName),
      ]);
      this.isAccountApproved.set(!!account.approved);
      this.hasAgreement.set(list[listName].nodes.length > 0);
    } catch (failure) {
      this.hasFailed.set(true);
      return this.tell(failure, 'Unable to retrieve information');
    }
    if (this.isWaitingForApproval() || !this.hasAgreement()) return;
    try {
      this.scheduledEventsExists.set(await this.schedulingService.checkScheduledEventsExists());
    } catch (failure) {
      this.hasFailed.set(true);
      return this.tell(failure, 'Unable to retrive session existence data');
    }
    this.hasBeenLoadedAtLeastOnce = true;
    if (!this.scheduledEventsExists()) return;
    void this.goToToday();
    void this.askForReplies();
  }

  /** The answers to older questions are dropped: they would put one week's sessions under another week's days. */
  private async fetchWeekData(date: string, { isRefresh = false, isTold = true } = {}): Promise<void> {
    const isOtherWeek = !this.week() || !mondayOf(date).equals(mondayOf(this.selectedDate()));
    // What is only read anew stays in its place meanwhile.
    if (isOtherWeek) this.week.set(undefined);
    this.selectedDate.set(date);
    this.isWeekLoading.set(true);
    const { start, end } = weekOf(onDevice(date));
    const [from, to] = [toUtcText(start)!, toUtcText(end)!];
    const cells = this.schedulingService.getWeekDays(date);
    try {
      const answers = await this.latestWeek.ask(() =>
        Promise.all([
          this.schedulingService.getScheduledEventsByDateRange(from, to),
          this.schedulingService.getPublicHolidayByDateRange(from, to),
        ]),
      );
      if (!answers) return;
      const [{ scheduledEvents: events, scheduledEventAfterDateRange }, holidays] = answers;
      this.hasEventsAfter.set(!!scheduledEventAfterDateRange);
      this.week.set({ cells, events, holidays: holidays ?? [] });
      this.isWeekLoading.set(false);
      if (isOtherWeek) this.drawStepByStep();
      else this.drawnCount.set(Infinity);
      if (!isRefresh) afterPaint(() => this.destroyRef.destroyed || this.showSelectedDay());
    } catch (failure) {
      this.isWeekLoading.set(false);
      if (isTold) this.tell(failure, 'Error retrieving sessions');
    }
  }

  /** Who comes back after midnight begins with the new day. */
  private followToday(): void {
    if (this.today === dayText(now())) return;
    this.today = dayText(now());
    this.selectedDate.set(this.today);
    this.week.set(undefined);
  }

  /** A week is there as soon as the cards in sight are. The others follow, a few at a time. */
  private drawStepByStep(): void {
    const week = this.week();
    const above = this.days().filter(({ dateString }) => dateString < this.selectedDate());
    this.drawnCount.set(above.reduce((count, { sessions }) => count + sessions.length, cardsInSight));
    const timer = setInterval(() => {
      if (this.week() === week && this.drawnCount() < week!.events.length) {
        this.drawnCount.update(count => count + cardsInSight);
      } else clearInterval(timer);
    }, pauseBetweenMs);
  }

  private showSelectedDay(): void {
    const day = this.selectedDate().slice(8);
    this.bringIntoSight(() => {
      const block = this.element.querySelector<HTMLElement>(`#d_${day}`);
      block?.focus({ preventScroll: true });
      return block;
    }, 'start');
  }

  /** What waits for the person's answer comes before all else, once. */
  private async askForReplies(): Promise<void> {
    const events = await this.schedulingService.getScheduledEvents(false).catch(() => null);
    if (!events?.length || !this.ownPage.isOnTop()) return;
    // Who comes from a session that they cancelled may be asked about a job in its place.
    if (await this.overlays.isPageCovered()) return;
    await this.dialogs.showWaiting(earliestFirst(events));
  }

  private chooseCleanSlate(): CleanSlate {
    const [other, others] = this.isCarer ? ['client', 'clients'] : ['worker', 'workers'];
    const msg = `Add your planned support sessions so you and your ${other} can view what’s upcoming or changed.`;
    if (this.isWaitingForApproval()) {
      return {
        heading: 'Account verification pending',
        msg: 'Once your profile is approved, continue to message your existing and new clients.',
      };
    }
    if (!this.hasAgreement()) {
      return {
        heading: 'No upcoming sessions planned.',
        msg: this.isCarer
          ? 'Search for jobs in your area and message them about the support you provide.'
          : 'Search for workers in your area and message them about the support you want. Once you’re in an agreement, plan upcoming sessions here.',
        actionText: `Search and message ${others}`,
      };
    }
    if (!this.scheduledEventsExists()) return { heading: 'No sessions planned.', msg };
    return { heading: this.hasEventsAfter() ? 'No sessions planned this week.' : 'No upcoming sessions planned.', msg };
  }

  private tell(failure: unknown, header: string): void {
    void this.overlays.tellFailure(failure, { header });
  }
}
