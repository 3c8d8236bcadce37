/*
 * Shows a month as a grid of days and closes its modal with the day that was picked. `ngOnInit`
 * takes the locale, the chosen day and the first month from the inputs; after that the signals
 * `currentDate` and `chosen` drive the computed values. The arrows and lists only move
 * `currentDate`, while a tap on a day sets `chosen` and either closes at once or waits for the Set
 * button. Each date that is given back passes through `choose`; the Close button gives nothing
 * back.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, ElementRef, inject, input, type OnInit, signal } from '@angular/core';
import { dateText, type DateTime, now, switchLocale, writeDate } from '@core/dates';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { pause } from '@core/util/pause';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { IonIcon } from '@shared/icons/icon.component';
import {
  type DatePickerConfig,
  type Day,
  initDatePickerObj,
  patternOf,
  readDay,
  startOfDay,
} from './date-picker-config';
import { FormatToFullMonthPipe } from './format-to-full-month.pipe';

/** What a calendar closes with when a day was chosen. */
export interface PickedDate {
  date: DateTime;
  /**
   * The same day, written in the config's `dateFormat`.
   */
  formattedDate: string;
}

type DayCell = ReturnType<VardipickModalComponent['makeCell']>;

/**
 * Where the list of years begins if there is no `fromDate`.
 */
const firstYear = 1889;

/** One month at a time, to choose a day from. */
@Component({
  selector: 'vardipick-modal',
  imports: [FormatToFullMonthPipe, IonButton, IonContent, IonFooter, IonHeader, IonIcon, IonToolbar, NgTemplateOutlet],
  templateUrl: './vardipick-modal.component.html',
  styleUrl: './vardipick-modal.component.scss',
  host: { '[attr.data-testid]': 'dataTestId()' },
})
export class VardipickModalComponent implements OnInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly closeModal = injectCloseOwnModal<PickedDate>();

  readonly objConfig = input<DatePickerConfig>({});
  /** What the field holds. */
  readonly selectedDate = input<Day | null>();
  readonly dataTestId = input('vardipick');

  protected readonly mainObj = computed(() => initDatePickerObj(this.objConfig()));
  protected readonly today = now().startOf('day');
  protected readonly chosen = signal<DateTime | undefined>(undefined);
  protected readonly selectedDateString = computed(() => this.formatDate(this.chosen()));

  /** Any day of the month on show. */
  private readonly currentDate = signal<DateTime>(this.today);
  private readonly firstDay = computed(() => this.currentDate().startOf('month'));
  protected readonly currentYear = computed(() => this.currentDate().year);
  protected readonly currentMonth = computed(() => this.mainObj().monthsList[this.currentDate().month - 1]!);

  private readonly fromDate = computed(() => this.boundOf(this.mainObj().fromDate));
  private readonly toDate = computed(() => this.boundOf(this.mainObj().toDate));
  protected readonly yearsList = computed(() => this.getYearsList(this.fromDate(), this.toDate()));
  protected readonly canGoBack = computed(() => {
    const [first, from] = [this.firstDay(), this.fromDate()];
    // The list of years may run either way, hence `Math.min`. With a `fromDate` of 10 December
    // 2023, 1 January 2024 lies after it and allows a step back, but 1 December 2023 doesn't.
    return !(first.month === 1 && first.year === Math.min(...this.yearsList())) && !(from && first <= from);
  });
  protected readonly canGoForward = computed(() => {
    const [last, to] = [this.firstDay().endOf('month').startOf('day'), this.toDate()];
    return !(last.month === 12 && last.year === Math.max(...this.yearsList())) && !(to && last >= to);
  });

  protected readonly weekDays = computed(() => {
    const { weeksList, mondayFirst, isSundayHighlighted } = this.mainObj();
    // Colours are given out before the order changes, because only in `weeksList` itself is index
    // 0 sure to be Sunday.
    const [sunday, ...others] = weeksList.map((day, index) => ({
      ...day,
      color: index === 0 ? isSundayHighlighted?.fontColor : undefined,
    }));
    return mondayFirst ? [...others, sunday!] : [sunday!, ...others];
  });
  protected readonly blanks = computed(() => {
    // Weekdays run from 1 for Monday to 7 for Sunday. 1 September 2024 is a Sunday: 7 % 7 = 0
    // blanks if weeks begin on Sunday, 7 - 1 = 6 if they begin on Monday.
    const weekday = this.firstDay().weekday;
    return Array.from({ length: this.mainObj().mondayFirst ? weekday - 1 : weekday % 7 }, (_, index) => index);
  });
  protected readonly daysList = computed(() => {
    const first = this.firstDay();
    return Array.from({ length: first.daysInMonth! }, (_, days) => this.makeCell(first.plus({ days })));
  });
  /**
   * Kept as numbers, since two date objects for the same day are never equal to `includes`. The
   * map below has numbers for keys for the same reason, and a date listed twice there keeps its
   * last colours.
   */
  private readonly disabledDates = computed(() => this.mainObj().disabledDates.map(day => +startOfDay(day)));
  private readonly highlightedDates = computed(
    () => new Map(this.mainObj().highlightedDates.map(({ date, ...colors }) => [+startOfDay(date), colors])),
  );

  /** The list that lies over the days. */
  protected readonly openList = signal<'months' | 'years' | undefined>(undefined);
  /**
   * `onChangeMonthYear` gets a position in this list, so the order here must stay that of
   * `monthsList` and `yearsList`.
   */
  protected readonly entries = computed(() =>
    this.openList() === 'months'
      ? this.mainObj().monthsList.map(name => ({ name, isCurrent: name === this.currentMonth() }))
      : this.yearsList().map(year => ({ name: `${year}`, isCurrent: year === this.currentYear() })),
  );

  protected readonly buttons = computed(() => {
    const { closeLabel, todayLabel, setLabel, ...config } = this.mainObj();
    const buttons = [
      { label: closeLabel, press: () => this.closeModal(), isWaiting: false },
      ...(config.showTodayButton ? [{ label: todayLabel, press: () => this.selectToday(), isWaiting: false }] : []),
      ...(config.closeOnSelect
        ? []
        : [{ label: setLabel, press: () => this.choose(this.chosen()!), isWaiting: !this.chosen() }]),
    ];
    return config.btnCloseSetInReverse ? buttons.reverse() : buttons;
  });

  /**
   * Inputs aren't set yet in the constructor, so the config is first read here.
   */
  ngOnInit(): void {
    const { calendarLocale, dateFormat, inputDate } = this.mainObj();
    switchLocale(calendarLocale);
    // An empty text counts as no date and falls back to `inputDate`. What can't be read leaves
    // nothing chosen, and the calendar opens on today.
    const chosen = readDay(this.selectedDate() || inputDate, dateFormat)?.startOf('day');
    this.chosen.set(chosen);
    this.currentDate.set(chosen ?? this.today);
  }

  protected prevMonth(): void {
    if (this.canGoBack()) this.currentDate.set(this.firstDay().minus({ months: 1 }));
  }

  protected nextMonth(): void {
    if (this.canGoForward()) this.currentDate.set(this.firstDay().plus({ months: 1 }));
  }

  protected async selectMonthYear(isMonth: boolean): Promise<void> {
    this.openList.set(isMonth ? 'months' : 'years');
    // The list is rendered only after the signal has changed, so its current entry can't be found
    // straight away. It may also be closed again by then, hence the `?.` below.
    await pause(500);
    this.element.querySelector('.current')?.scrollIntoView({ block: 'center' });
  }

  protected onChangeMonthYear(position: number): void {
    // Must be worked out while the list is still open, as `openList` tells what the position
    // means. In the list of months, position 8 is September: 8 + 1 = 9.
    const change = this.openList() === 'months' ? { month: position + 1 } : { year: this.yearsList()[position]! };
    // Starts from the 1st, which every month has: from 29 February 2024, the year 2023 leads to 1
    // February 2023.
    this.currentDate.set(this.firstDay().set(change));
    this.changeToDateList();
  }

  protected changeToDateList(): void {
    this.openList.set(undefined);
  }

  protected dateSelected({ day, disabled }: Pick<DayCell, 'day' | 'disabled'>): void {
    if (disabled) return;
    // Set before closing is considered, so that without `closeOnSelect` the title shows the day
    // and Set becomes usable.
    this.chosen.set(day);
    if (this.mainObj().closeOnSelect) void this.choose(day);
  }

  /** Also where today couldn't be chosen from the days. */
  private selectToday(): void {
    this.currentDate.set(this.today);
    this.changeToDateList();
    // Takes the usual way of a tap, so `closeOnSelect` holds for today too.
    this.dateSelected({ day: this.today, disabled: false });
  }

  private choose(date: DateTime): Promise<boolean> {
    return this.closeModal({ date, formattedDate: this.formatDate(date) });
  }

  private formatDate(date?: DateTime): string {
    return date ? writeDate(date, patternOf(this.mainObj().dateFormat)) : '';
  }

  private boundOf(day?: Day | null): DateTime | undefined {
    return day ? startOfDay(day) : undefined;
  }

  private getYearsList(from?: DateTime, to?: DateTime): number[] {
    const first = from?.year ?? firstYear;
    // Never less than `first`, or the list could be empty. In 2024 without bounds it runs from
    // 1889 to 2025; with only a `fromDate` in 2030 it is just 2030.
    const last = Math.max(first, to?.year ?? this.today.year + 1);
    const years = Array.from({ length: last - first + 1 }, (_, index) => first + index);
    // `initDatePickerObj` has no default for this, so a config that leaves it out gets the latest
    // year first.
    return this.mainObj().yearInAscending ? years : years.reverse();
  }

  private makeCell(day: DateTime) {
    const { disableWeekDays, isSundayHighlighted } = this.mainObj();
    // Turns Sunday from 7 into 0, the way `disableWeekDays` counts.
    const [from, to, weekday] = [this.fromDate(), this.toDate(), day.weekday % 7];
    const highlight = this.highlightedDates().get(+day);
    // Both bounds can be chosen themselves: with a `fromDate` of the 10th, the 1st to the 9th are
    // disabled. On Sundays the font colour for Sundays wins over that of a highlighted date.
    return {
      day,
      name: dateText(day, 'session'),
      isToday: +day === +this.today,
      disabled:
        disableWeekDays.includes(weekday) ||
        this.disabledDates().includes(+day) ||
        (!!from && day < from) ||
        (!!to && day > to),
      color: highlight?.color,
      fontColor: (weekday === 0 && isSundayHighlighted?.fontColor) || highlight?.fontColor,
    };
  }
}
