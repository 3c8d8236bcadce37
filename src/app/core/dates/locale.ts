import { Info, Settings } from 'luxon';

/** For every date of the app that is written from now on, until it starts again. */
export function switchLocale(locale: string): void {
  Settings.defaultLocale = locale;
}

/** What a month is called that somebody writes in short: "Sept" is September. */
export const fullMonth = (name: string) =>
  Info.months('long').find(month => month.toLowerCase().startsWith(name.toLowerCase())) ?? name;
