import { setClock } from '@core/dates';
import { buildSessionSummary } from '@domains/scheduling/session-summary';
import { afterEach, describe, expect, it } from 'vitest';
import { SessionForm } from './session-form';

const nineToEleven = {
  participantId: '7',
  startDate: '2027-04-05',
  startTime: '2027-03-20T09:00',
  endTime: '2027-03-20T11:00',
};

describe('SessionForm', () => {
  afterEach(() => setClock());

  // The clocks change on 4 October 2026 and on 4 April 2027, on Lord Howe by half an hour.
  it.each([
    ['Australia/Perth', 'Australia/Sydney', 'Monday 5 April 2027 11:00 am to 1:00 pm', -660],
    ['Australia/Adelaide', 'Australia/Lord_Howe', 'Monday 5 April 2027 10:00 am to 12:00 pm', -660],
    ['Australia/Sydney', 'Australia/Perth', 'Monday 5 April 2027 7:00 am to 9:00 am', -480],
    ['Australia/Darwin', 'Asia/Tokyo', 'Monday 5 April 2027 8:30 am to 10:30 am', -540],
    ['Australia/Sydney', 'Australia/Sydney', '', -660],
  ])('keeps nine o’clock in %s on a phone in %s', (timezone, phone, localTime, offset) => {
    setClock('2027-03-20T12:00:00+11:00', phone);
    const form = new SessionForm({ timezone });
    form.group.patchValue(nineToEleven);
    const summary = buildSessionSummary(form.detail()!, []);
    expect(summary.basicSummary).toBe('On Monday 5 April 2027, 9:00 am to 11:00 am');
    expect(summary.localTime).toBe(localTime);
    expect(form.attributes()).toMatchObject({
      startDate: '05/04/2027',
      startTime: '9:00 AM',
      endDate: '05/04/2027',
      endTime: '11:00 AM',
      timezone,
      scheduledAtTzoffset: offset,
    });
  });

  it('sends the rules of its own rhythm only, and the days as they were ticked', () => {
    setClock('2027-03-20T12:00:00+11:00');
    const form = new SessionForm({ timezone: 'Australia/Sydney' });
    form.group.patchValue({
      ...nineToEleven,
      recurrence: { recurrenceType: 'weekly', endDate: '2027-04-30T08:00:00' },
    });
    expect([form.group.valid, form.check()]).toEqual([true, false]);
    form.selectedRepeatDays.set(['Wednesday', 'Monday']);
    expect(form.check()).toBe(true);
    expect(form.attributes().recurrence).toEqual({
      recurrenceType: 'weekly',
      endDate: '30/04/2027',
      days: ['Wednesday', 'Monday'],
    });

    form.group.patchValue({ recurrence: { recurrenceType: 'monthly', monthOptionSelection: 'each_month_on_the' } });
    expect(form.check()).toBe(false);
    form.group.patchValue({ recurrence: { monthlyWeekOptions: 'last', monthlyDay: 'Friday' } });
    const lastFriday = { monthlyWeekOptions: 'last', monthlyDay: 'Friday' };
    expect(form.attributes().recurrence).toEqual({ recurrenceType: 'monthly', endDate: '30/04/2027', ...lastFriday });
    form.group.patchValue({ recurrence: { monthOptionSelection: 'each_month_on_the_date', endDate: null } });
    expect(form.attributes().recurrence).toEqual({ recurrenceType: 'monthly', endDate: null });
  });

  it('moves the end along with the start, and names the day of the month', () => {
    setClock('2027-03-05T12:00:00+11:00');
    const form = new SessionForm();
    expect(form.eachMonthOptions()[0]!.name).toBe('Each month on the 5th');
    const { startDate, endDate } = form.group.controls;
    startDate.setValue('2027-03-22');
    expect([endDate.value, form.eachMonthOptions()[0]!.name]).toEqual(['2027-03-22', 'Each month on the 22nd']);
    startDate.setValue('2027-03-20');
    expect(endDate.value).toBe('2027-03-22');
  });
});
