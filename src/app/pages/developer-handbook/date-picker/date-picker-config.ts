import { AppConfig } from '@core/config/app-config';
import { DateTime, now, onDevice } from '@core/dates';

/** An instant, or a text that names one, such as "2024-03-05". */
export type Day = DateTime | Date | number | string;

interface ButtonProperties {
  expand?: 'block' | 'full';
  fill?: 'clear' | 'outline' | 'solid' | 'default';
  size?: 'small' | 'default' | 'large';
  color?: string;
  disabled?: boolean;
  strong?: boolean;
}

export interface DatePickerConfig {
  /** Chosen when the field is empty. A text is written in `dateFormat`. */
  inputDate?: Day | null;
  fromDate?: Day | null;
  toDate?: Day | null;
  disabledDates?: Day[];
  /** From 0 for Sunday to 6 for Saturday. */
  disableWeekDays?: number[];
  highlightedDates?: { date: Day; color?: string; fontColor?: string }[];
  isSundayHighlighted?: { fontColor?: string };
  mondayFirst?: boolean;
  /** All twelve, January first. */
  monthsList?: string[];
  /** All seven, Sunday first: what is shown and what is read out. */
  weeksList?: { value: string; name: string }[];
  dateFormat?: string;
  /** Of every date of the app, from the first calendar on. */
  calendarLocale?: string;
  yearInAscending?: boolean;
  titleLabel?: string;
  setLabel?: string;
  todayLabel?: string;
  closeLabel?: string;
  showTodayButton?: boolean;
  /** A tap on a day is enough. */
  closeOnSelect?: boolean;
  clearButton?: boolean;
  btnCloseSetInReverse?: boolean;
  btnProperties?: ButtonProperties;
}

const weeksList = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'].map(name => ({
  value: name.charAt(0),
  name,
}));

/** What a field gives its calendar. */
export const fieldDefaults = {
  inputDate: null,
  fromDate: null,
  toDate: null,
  disabledDates: [],
  disableWeekDays: [],
  mondayFirst: false,
  monthsList: ['Jan', 'Feb', 'March', 'April', 'May', 'June', 'July', 'Aug', 'Sept', 'Oct', 'Nov', 'Dec'],
  weeksList,
  dateFormat: AppConfig.datePickerObj.dateFormat,
  calendarLocale: 'en-AU',
  yearInAscending: true,
  titleLabel: 'Select a Date',
  setLabel: 'Ok',
  todayLabel: 'Today',
  closeLabel: 'Cancel',
  showTodayButton: false,
  closeOnSelect: true,
  clearButton: false,
  btnCloseSetInReverse: false,
  btnProperties: { expand: 'block' },
} satisfies DatePickerConfig;

const calendarDefaults = {
  disabledDates: [] as Day[],
  disableWeekDays: [] as number[],
  highlightedDates: [] as NonNullable<DatePickerConfig['highlightedDates']>,
  monthsList: [
    'January',
    'February',
    'March',
    'April',
    'May',
    'June',
    'July',
    'August',
    'September',
    'October',
    'November',
    'December',
  ],
  weeksList,
  dateFormat: 'DD MMM YYYY',
  calendarLocale: 'en-US',
  setLabel: 'Set',
  todayLabel: 'Today',
  closeLabel: 'Close',
};
const buttonDefaults: ButtonProperties = { expand: 'block', fill: 'solid', size: 'default' };

/** What is empty counts as missing; only "no" to the Today button is an answer. */
export function initDatePickerObj(config: DatePickerConfig) {
  const btnProperties = { ...buttonDefaults, ...given(config.btnProperties ?? {}) };
  const { showTodayButton = true } = config;
  return { ...calendarDefaults, ...given(config), showTodayButton, btnProperties };
}

function given<Values extends object>(values: Values): { [Key in keyof Values]?: NonNullable<Values[Key]> } {
  return Object.fromEntries(Object.entries(values).filter(([, value]) => value)) as Values;
}

/** The app's settings write days and years with capitals, which mean something else to the library. */
export const patternOf = (dateFormat: string) => dateFormat.replace(/[DY]/g, letter => letter.toLowerCase());

/** The beginning of the day, on the phone's clock. */
export function startOfDay(day: Day): DateTime {
  if (day instanceof DateTime) return day.startOf('day');
  return onDevice(typeof day === 'number' ? new Date(day) : day).startOf('day');
}

/** A day that a field holds. It may come from elsewhere, where days are written another way. */
export function readDay(day: Day | null | undefined, dateFormat: string): DateTime | undefined {
  if (!day) return undefined;
  const pattern = patternOf(dateFormat).replace(/\b(dd|MM)\b/g, ([letter = '']) => letter);
  const written = typeof day === 'string' && DateTime.fromFormat(day, pattern, { zone: now().zone });
  const date = written && written.isValid ? written : startOfDay(day);
  return date.isValid ? date : undefined;
}
