import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { type DateTime, onDevice, setClock, switchLocale } from '@core/dates';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { IonInput } from '@ionic/angular/ion-input';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type DatePickerConfig, fieldDefaults } from './date-picker-config';
import { FormatToFullMonthPipe } from './format-to-full-month.pipe';
import { VardipickModalComponent } from './vardipick-modal.component';
import { VardipickDirective } from './vardipick.directive';

/**
 * Takes the place of the modal's `dismiss` and records what a calendar closes with.
 */
const close = vi.fn();

beforeEach(() => {
  close.mockReset();
  setClock('2024-03-20T09:00:00+11:00');
});
// Calendars switch the locale for the whole app, so it has to be put back for the next test.
afterEach(() => {
  setClock();
  switchLocale('en-US');
});

/** A calendar, as people see and press it. */
function open(objConfig: DatePickerConfig = {}, selectedDate?: string) {
  const fixture = TestBed.createComponent(VardipickModalComponent);
  fixture.componentRef.setInput('objConfig', objConfig);
  fixture.componentRef.setInput('selectedDate', selectedDate);
  fixture.detectChanges();
  const element = fixture.nativeElement as HTMLElement;
  // The calendar closes the modal around it, so it needs an `ion-modal` parent with a `dismiss`.
  Object.assign(document.createElement('ion-modal'), { dismiss: close }).append(element);
  const all = (selector: string) => [...element.querySelectorAll<HTMLButtonElement>(selector)];
  // Where a part has one text for the eye and one for screen readers, the visible one is marked
  // `aria-hidden` and is taken here. Icons carry that mark too, but no text.
  const textOf = (part: Element) => (part.querySelector('[aria-hidden]:not(ion-icon)') ?? part).textContent.trim();
  const textsOf = (selector: string) => all(selector).map(textOf);
  return {
    all,
    textsOf,
    // Finds a button by its label or its visible text and takes the first match; `within` narrows
    // the search where a text may occur twice. A button that isn't there makes the test fail.
    press(text: string, within = '') {
      const named = (button: Element) => button.ariaLabel === text || textOf(button) === text;
      all(`${within} button, ${within} ion-button`).find(named)!.click();
      fixture.detectChanges();
    },
    // Skips the arrow at the start and keeps the next two buttons, month and year.
    shown: () => textsOf('.navigation button').slice(1, 3).join(' '),
    chosen: () => textsOf('.days .chosen'),
    title: () => textsOf('.title p')[0],
  };
}

it('opens on the day of the field, and gives the next one back at a tap', () => {
  // Day and month differ on purpose of the check: read the other way round, this would be 3 May.
  const calendar = open(fieldDefaults, '05/03/2024');
  expect([calendar.shown(), calendar.chosen(), calendar.title()]).toEqual(['March 2024', ['5'], '05/03/2024']);
  // The field's defaults close on a tap and hide Today, which leaves one button.
  expect(calendar.textsOf('ion-button')).toEqual(['Cancel']);
  calendar.press('6', '.days');
  const [[{ date, formattedDate }]] = close.mock.calls as [[{ date: DateTime; formattedDate: string }]];
  expect([date.toISO(), formattedDate]).toEqual(['2024-03-06T00:00:00.000+11:00', '06/03/2024']);
  // Still there to press, since the mock closes nothing.
  calendar.press('Cancel');
  expect(close.mock.lastCall).toEqual([undefined]);
});

it('reads days that are written another way, and opens on today where it can’t', () => {
  expect(open(fieldDefaults, '2023-07-09').title()).toBe('09/07/2023');
  // No date can be read from this, so the month is that of the clock and the title stays empty.
  const calendar = open(fieldDefaults, 'soon');
  expect([calendar.shown(), calendar.chosen(), calendar.title()]).toEqual(['March 2024', [], '']);
});

it.each([
  [{}, 'S M T W T F S', 0, 37],
  [{ mondayFirst: true }, 'M T W T F S S', 6, 36],
] as const)('lays out the weeks with %j, also the second time', (config, heading, blanksOfSeptember, placesOfJune) => {
  // Opening twice would show a change that the first calendar made to the shared `weeksList`.
  for (const time of ['first', 'second']) {
    const september = open({ ...fieldDefaults, ...config }, '01/09/2024');
    expect(september.textsOf('.days strong').join(' '), time).toBe(heading);
    expect(september.all('.days span')).toHaveLength(blanksOfSeptember);
    // June 2024 begins on a Saturday: 6 blanks + 30 days = 36 places, or 5 + 30 = 35 with Monday
    // first. The table holds one more than that. Without the field's defaults, the text has to
    // follow DD MMM YYYY.
    expect(open(config, '15 Jun 2024').all('.days span, .days button')).toHaveLength(placesOfJune - 1);
  }
});

it('walks over the months, and stays within the years and bounds', () => {
  const calendar = open({ fromDate: '2023-12-10', toDate: '2024-03-25', inputDate: '31 Mar 2024' });
  // 31 March is past the bound of the 25th, so there is no month to go on to, though the calendar
  // still opens on March.
  expect(calendar.all('[aria-label="next month"]')[0]!.disabled).toBe(true);
  calendar.press('previous month');
  expect(calendar.shown()).toBe('February 2024');
  expect(calendar.all('.days button')).toHaveLength(29);
  calendar.press('previous month');
  calendar.press('previous month');
  // Three steps back from March. The 1st to the 9th lie before the lower bound.
  expect([calendar.shown(), calendar.all('.days :disabled').length]).toEqual(['December 2023', 9]);
  expect(calendar.all('[aria-label="previous month"]')[0]!.disabled).toBe(true);
  calendar.press('2023');
  // Only the years between the bounds, the latest first as `yearInAscending` isn't given.
  expect(calendar.textsOf('.entries button')).toEqual(['2024', '2023']);
});

it('jumps to a month and a year, from 29 February as well', () => {
  const calendar = open(fieldDefaults, '29/02/2024');
  calendar.press('2024', '.navigation');
  const years = calendar.textsOf('.entries button');
  // From the fixed first year to the one after the clock's 2024.
  expect([years[0], years.at(-1)]).toEqual(['1889', '2025']);
  calendar.press('2023', '.entries');
  // 2023 has no 29 February, and the month must not slip into March. The short name comes from the
  // field's own `monthsList`.
  expect(calendar.shown()).toBe('Feb 2023');
  calendar.press('Feb');
  calendar.press('Sept', '.entries');
  expect(calendar.shown()).toBe('Sept 2023');
});

it('refuses disabled days, but lets people choose today whatever it is', () => {
  const calendar = open({ disabledDates: ['2024-03-20'], disableWeekDays: [0], showTodayButton: true });
  const disabled = calendar.textsOf('.days :disabled');
  // The Sundays of March 2024 and the 20th, which is disabled by its date.
  expect(disabled).toEqual(['3', '10', '17', '20', '24', '31']);
  // Close, Today and Set, the last of which waits for a day.
  expect(calendar.all('ion-button').map(({ disabled }) => !!disabled)).toEqual([false, false, true]);
  calendar.press('previous month');
  calendar.press('Today');
  // Today is the disabled 20th, and is chosen all the same. The view comes back from February with
  // it.
  expect([calendar.shown(), calendar.title()]).toEqual(['March 2024', '20 Mar 2024']);
  // Nothing closes by itself here, because `closeOnSelect` isn't given.
  calendar.press('Set');
  expect(close.mock.lastCall![0]).toMatchObject({ formattedDate: '20 Mar 2024' });
});

it.each([
  [{}, ['Close', 'Today', 'Set']],
  [{ showTodayButton: false, btnCloseSetInReverse: true }, ['Set', 'Close']],
])('has with %j the buttons %j', (config, buttons) => {
  expect(open(config).textsOf('ion-button')).toEqual(buttons);
});

it('names months in full', () => {
  switchLocale('en-AU');
  // The empty name comes back as it is, without being looked up.
  const names = ['Sept', 'Aug', 'March', ''].map(name => new FormatToFullMonthPipe().transform(name));
  expect(names).toEqual(['September', 'August', 'March', '']);
});

@Component({
  imports: [IonInput, ReactiveFormsModule, VardipickDirective],
  template: `
    <ion-input
      [vardipick]="{ clearButton: true }"
      [formControl]="day"
      (ionChange)="changes.push($event.detail.value)"
    />
    @if (hasSecond()) {
      <ion-input vardipick [formControl]="day" />
    }
  `,
})
class HostComponent {
  /**
   * Shared by both fields, so a date picked in one reaches the other as well.
   */
  readonly day = new FormControl<unknown>('');
  readonly changes: unknown[] = [];
  readonly hasSecond = signal(false);
}

it('gives the form the date and the field its text, one calendar at a time', async () => {
  let pick!: (result: { data?: unknown }) => void;
  // Each modal stays open until the test calls `pick`, which settles its `closed`.
  const modal = vi.fn(async () => ({ closed: new Promise(resolve => (pick = resolve)) }));
  TestBed.configureTestingModule({ providers: [playOverlays({ modal })] });
  const fixture = TestBed.createComponent(HostComponent);
  const { day, changes, hasSecond } = fixture.componentInstance;
  hasSecond.set(true);
  await fixture.whenStable();
  const [field, other] = fixture.nativeElement.querySelectorAll('ion-input') as HTMLIonInputElement[];
  const clear = () => fixture.nativeElement.querySelector('app-clear-date button') as HTMLButtonElement | null;
  const focus = (relatedTarget: unknown) =>
    field!.dispatchEvent(new CustomEvent('ionFocus', { detail: { relatedTarget } }));
  const finish = async (data?: unknown) => {
    // `pick` exists only once a modal was asked for.
    await vi.waitFor(() => expect(pick).toBeDefined());
    pick({ data });
    await fixture.whenStable();
  };
  expect(clear()).toBeNull();

  focus(other);
  other!.click();
  // The focus from another control opened a calendar, and the click on the second field was
  // ignored meanwhile.
  expect(modal).toHaveBeenCalledTimes(1);
  const date = onDevice('2024-03-05');
  await finish({ date, formattedDate: '05/03/2024' });
  // The form has the date object, the field its text, and `ionChange` fired once.
  expect([day.value, field!.value, changes]).toEqual([date, '05/03/2024', ['05/03/2024']]);

  focus(null); // what closes gives the focus back
  expect(modal).toHaveBeenCalledTimes(1);
  field!.click();
  await finish();
  // Closing without a choice leaves the very same object in the form.
  expect(day.value).toBe(date);

  clear()!.click();
  await fixture.whenStable();
  // Clearing empties form and field, and the button goes with the value.
  expect([day.value, field!.value, clear()]).toEqual(['', '', null]);
});
