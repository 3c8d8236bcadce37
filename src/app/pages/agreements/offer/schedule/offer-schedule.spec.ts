/*
 * Checks the way from an agreement through the offer form and back to what is sent, with the clock
 * held at one moment. The form does not react to its own controls, so the tests set a control and
 * then call setOrResetValue or toggleValidationScheduleDescription themselves, in that order.
 */
import { setClock } from '@core/dates';
import { timeForm } from '@shared/week-times/week-times';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { offerForm, scheduleOf, setOrResetValue, toggleValidationScheduleDescription } from './offer-schedule';

const otherUser = { id: '7' };
const noDay = { expected: false, expectedSessions: [] };
const noDays = {
  monday: noDay,
  tuesday: noDay,
  wednesday: noDay,
  thursday: noDay,
  friday: noDay,
  saturday: noDay,
  sunday: noDay,
};
const mondays = { expected: true, expectedSessions: [{ startAt: '09:00 am', endAt: '12:30 pm' }] };

beforeEach(() => setClock('2027-01-05T14:10:00+11:00'));
afterEach(() => setClock());

describe('What an offer starts from', () => {
  // The first case mixes two sources: the day comes from the present, 5 January, and the time from
  // the coming midnight, which makes 00:00 on the 5th and not 14:10. In the second, the job
  // supplies the frequency, and having a job makes the pattern weekly. In the third, no start is
  // filled in because no schedule is agreed.
  it.each([
    [{}, { jobFrequency: 'once_off', expectedStartDate: '2027-01-05T00:00:00.000+11:00' }],
    [{ job: { id: '1', frequency: 'ongoing' } }, { jobFrequency: 'ongoing', jobOccurrence: 'weekly' }],
    [
      { agreedOnSchedule: false, jobFrequency: 'ongoing' },
      { agreedOnSchedule: false, expectedStartDate: null },
    ],
  ])('%o', (agreement, expected) => {
    const schedule = scheduleOf(offerForm({ otherUser, ...agreement }));
    expect(schedule).toMatchObject(expected);
  });

  it('leaves out how often, while nobody has chosen it', () => {
    const form = offerForm({ otherUser });
    // Without a job the control starts as '', which scheduleOf leaves out. The reset below turns
    // it into null, which is sent.
    expect(scheduleOf(form)).not.toHaveProperty('jobOccurrence');
    form.controls.agreedOnSchedule.setValue(false);
    setOrResetValue(form);
    expect(scheduleOf(form)).toMatchObject({ jobOccurrence: null, expectedStartDate: null, daysAndTimes: noDays });
  });

  // A phone in Perth must not shift the times: 09:00+11:00 is 06:00 there, yet 09:00 has to come
  // back. The June date keeps its winter offset, +10:00. Only the written milliseconds differ from
  // what was stored.
  it.each(['Australia/Sydney', 'Australia/Perth'])('gives stored days and times back as they were, in %s', zone => {
    setClock('2027-01-05T14:10:00+11:00', zone);
    const stored = {
      agreedService: 'Help',
      agreedOnSchedule: true,
      jobFrequency: 'ongoing',
      jobOccurrence: 'weekly',
      expectedStartDate: '2027-02-01T09:00:00+11:00',
      expectedEndDate: '2027-06-30T00:00:00+10:00',
      daysAndTimes: { ...noDays, monday: mondays },
    };
    const sent = scheduleOf(offerForm({ otherUser, ...stored }));
    expect(sent.daysAndTimes).toEqual(stored.daysAndTimes);
    expect(sent.expectedStartDate).toBe('2027-02-01T09:00:00.000+11:00');
    expect(sent.expectedEndDate).toBe('2027-06-30T00:00:00.000+10:00');
    expect(stored.daysAndTimes.monday).toEqual(mondays);
  });
});

describe('Nothing that no longer shows stands in the way', () => {
  const weekly = () =>
    offerForm({ otherUser, agreedService: 'Help', jobFrequency: 'ongoing', jobOccurrence: 'weekly' });

  it('an unfinished day, after the job became a single session', () => {
    const form = weekly();
    const { weekDaySelected, timeSlots } = form.controls.daysAndTimes.controls['monday']!.controls;
    weekDaySelected.setValue(true);
    // A slot without times makes the whole form invalid, although the day itself is ticked.
    timeSlots.push(timeForm());
    expect(form.valid).toBe(false);
    form.controls.jobFrequency.setValue('once_off');
    setOrResetValue(form);
    expect(form.valid).toBe(true);
    expect(scheduleOf(form).daysAndTimes).toEqual(noDays);
  });

  it('a description that only some patterns ask for', () => {
    const form = weekly();
    const choose = (often: string) => {
      form.controls.jobOccurrence.setValue(often);
      toggleValidationScheduleDescription(form);
    };
    // Any ongoing pattern other than weekly needs a description. Going back to weekly empties it
    // and lifts the rule; monthly then demands one again, and the single session at the end has to
    // lift that too.
    choose('fortnightly');
    expect(form.controls.scheduleDescription.hasError('required')).toBe(true);
    form.controls.scheduleDescription.setValue('9am every second Monday');
    expect(form.valid).toBe(true);
    choose('weekly');
    expect([form.valid, form.value.scheduleDescription]).toEqual([true, null]);
    choose('monthly');
    form.controls.jobFrequency.setValue('once_off');
    setOrResetValue(form);
    expect(form.valid).toBe(true);
  });
});
