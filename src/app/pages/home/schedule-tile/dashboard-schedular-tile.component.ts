import { Component, computed, DestroyRef, inject, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EventCalendarComponent } from '@components/scheduling/event-calendar.component';
import { EventCardComponent } from '@components/scheduling/event-card.component';
import { PublicHolidayCardComponent } from '@components/scheduling/public-holiday-card.component';
import { AccountService } from '@core/account/account.service';
import { describeFailure, reasonIn } from '@core/api';
import { dateText, now, onDevice, toUtcText, weekOf } from '@core/dates';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectOwnPage } from '@core/routes/own-page';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { type PublicHoliday, SchedulingService } from '@domains/scheduling/scheduling.service';
import { SessionLiveUpdateService } from '@domains/scheduling/session-live-update.service';
import { type DayCell, twoDigitDay } from '@domains/scheduling/week-days';
import { AuthService } from '@core/session';
import { briefly } from '@core/util/briefly';
import { Latest } from '@core/util/latest';
import { SingleFlight } from '@core/util/single-flight';
import { IonCard } from '@ionic/angular/ion-card';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';

type ByDay<Thing> = Partial<Record<string, Thing[]>>;

const today = () => dateText(now(), 'isoDate');

/** This week's sessions and holidays, a day at a time. Workers have it once they are approved. */
@Component({
  selector: 'app-dashboard-schedular-tile',
  imports: [
    ButtonComponent,
    EventCalendarComponent,
    EventCardComponent,
    HeadingComponent,
    IonCard,
    PublicHolidayCardComponent,
  ],
  templateUrl: './dashboard-schedular-tile.component.html',
  styleUrl: './dashboard-schedular-tile.component.scss',
})
export class DashboardSchedularTileComponent implements OnInit {
  private readonly schedulingService = inject(SchedulingService);
  private readonly liveUpdates = inject(SessionLiveUpdateService);
  private readonly accountService = inject(AccountService);
  private readonly auth = inject(AuthService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly ownPage = injectOwnPage();

  protected readonly account = signal({ isClient: this.auth.userIs('consumer'), isApproved: false });
  protected readonly isShown = computed(() => this.account().isClient || this.account().isApproved);
  /** Nothing before the first answer. */
  protected readonly eventCounts = signal<ByDay<ScheduledEvent> | undefined>(undefined);
  private readonly holidaysByDate = signal<ByDay<PublicHoliday>>({});
  private readonly today = signal(today());
  protected readonly selectedDateString = signal(today());
  protected readonly scheduledEventsExists = signal(false);
  /** The first answers are here, or aren't waited for any more. */
  readonly isSettled = signal(false);

  /** What could be read before stays. */
  protected readonly hasFailed = signal(false);

  private readonly selectedDate = computed(() => twoDigitDay(onDevice(this.selectedDateString())));
  protected readonly dayInWords = computed(() => (this.selectedDateString() === this.today() ? 'today' : 'this day'));
  protected readonly eventsList = computed(() => this.eventCounts()?.[this.selectedDate()] ?? []);
  protected readonly holidays = computed(() => this.holidaysByDate()[this.selectedDate()] ?? []);

  private readonly latestEvents = new Latest();
  private readonly telling = new SingleFlight();

  async ngOnInit(): Promise<void> {
    this.schedulingService.changes.all$
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.bindEvents());
    this.liveUpdates
      .listenToLiveUpdate$()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(async update => {
        if (await this.liveUpdates.isAboutWeekOf(now(), update)) await this.bindEvents();
      });
    await briefly(this.bindEvents());
    this.isSettled.set(true);
  }

  /**
   * The app may have been open over midnight, into another week, or until the worker was approved; and what could not be
   * read is worth another try.
   */
  catchUp(): void {
    const mayBeApproved = this.isSettled() && !this.isShown();
    if (this.hasFailed() || mayBeApproved || this.today() !== today()) void this.bindEvents();
  }

  async bindEvents(): Promise<void> {
    this.hasFailed.set(false);
    this.followToday();
    try {
      if (this.auth.userIs('carer')) {
        const { approved } = await this.accountService.account();
        this.account.update(account => ({ ...account, isApproved: !!approved }));
        if (!approved) return;
      }
      const holidays = this.fetchPublicHolidays(this.selectedDateString());
      const exists = await this.schedulingService.checkScheduledEventsExists();
      this.scheduledEventsExists.set(exists);
      if (!exists) this.eventCounts.set({});
      const events = exists && this.fetchEvents(this.selectedDateString());
      await Promise.all([holidays, events]);
    } catch (failure) {
      this.tell(failure, reasonIn(failure) ?? 'An error occurred.');
    }
  }

  async fetchEvents(day: string, isAsked = false): Promise<void> {
    try {
      const range = await this.latestEvents.ask(() =>
        this.schedulingService.getScheduledEventsByDateRange(...weekAround(day)),
      );
      if (range) this.eventCounts.set(this.eventsGroupByDates(range.scheduledEvents));
    } catch (failure) {
      this.tell(failure, 'Error retrieving sessions', isAsked);
    }
  }

  async fetchPublicHolidays(day: string): Promise<void> {
    try {
      const holidays = await this.schedulingService.getPublicHolidayByDateRange(...weekAround(day));
      if (holidays) this.holidaysByDate.set(this.holidaysGroupByDates(holidays));
    } catch (failure) {
      this.tell(failure, 'Error retrieving sessions');
    }
  }

  eventsGroupByDates(events: ScheduledEvent[]): ByDay<ScheduledEvent> {
    return groupBy(events, ({ startingAt }) => twoDigitDay(onDevice(startingAt)));
  }

  /** A holiday is a date, the same on every phone. */
  holidaysGroupByDates(holidays: PublicHoliday[]): ByDay<PublicHoliday> {
    return groupBy(holidays, ({ date }) => date.slice(8, 10));
  }

  protected onSelectDay({ date, dateString }: DayCell): void {
    if (!date) return;
    this.selectedDateString.set(dateString);
    void this.fetchEvents(dateString, true);
  }

  protected showAll(): void {
    void this.navController.navigateForward('/event-list');
  }

  protected goToPlanSessionDetail({ derivedUniqueId }: ScheduledEvent): void {
    void this.navController.navigateForward(['/plan-session/plan-session-detail', derivedUniqueId]);
  }

  private followToday(): void {
    if (this.today() === today()) return;
    this.today.set(today());
    this.selectedDateString.set(today());
    this.eventCounts.set(undefined); // another week may have begun
  }

  /** Sessions and holidays mostly fail together, which is told once; not at all where the tile is filled or out of sight. */
  private tell(failure: unknown, header: string, isAsked = false): void {
    this.hasFailed.set(true);
    console.error('The calendar could not be read:', describeFailure(failure));
    if (!this.ownPage.isOnTop() || (this.eventCounts() && !isAsked)) return;
    void this.telling.run(() => this.overlays.tellFailure(failure, { header }));
  }
}

function weekAround(day: string): [string, string] {
  const { start, end } = weekOf(onDevice(day));
  return [toUtcText(start)!, toUtcText(end)!];
}

function groupBy<Thing>(things: Thing[], keyOf: (thing: Thing) => string): ByDay<Thing> {
  const groups: ByDay<Thing> = {};
  for (const thing of things) (groups[keyOf(thing)] ??= []).push(thing);
  return groups;
}
