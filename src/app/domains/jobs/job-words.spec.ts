/*
 * Checks the wording of hours, sessions, start dates and travel times with plain values, without
 * Angular's test bed. Most cases are rows of a table in which the last entries are the expected
 * texts. They fix the borders at which the wording changes: singular to plural, hours to minutes,
 * ongoing to once-off.
 */
import {
  draftedHoursInWords,
  getRequiredHoursString,
  getStartTimeString,
  getTravelTimeString,
  hoursInWords,
  jobTotals,
  startInWords,
} from './job-words';

describe('the words for a job', () => {
  it.each([
    ['ongoing', 3, 6, '3 sessions, 6 hours total'],
    ['ongoing', 1, 1, '1 session, 1 hour total'],
    ['ongoing', null, 2.5, '2.5 hours total'],
    ['once_off', 3, 0.5, '30 minutes total'],
    ['once_off', 0, 0, ''],
  ])('sum up a job that is %s, with %s sessions and %s hours', (frequency, sessions, hours, text) => {
    expect(getRequiredHoursString(frequency, sessions, hours)).toBe(text);
  });

  // Each row gives the lines of the job's own page and then the totals. Without hours, the page
  // falls back to the description, while the totals leave the hours out, hence the empty list.
  it.each([
    ['ongoing', 2.5, 3, ['2.5 hours total per week', '3 sessions per week'], ['2.5 hours/week', '3 sessions/week']],
    ['ongoing', 1, 1, ['1 hour per week', '1 session per week'], ['1 hour/week', '1 session/week']],
    ['once_off', 3, null, ['3 hours'], ['3 hours']],
    ['once_off', null, null, ['5 to 10 hours'], []],
  ])('count a job that is %s and takes %s hours', (frequency, hours, sessions, lines, totals) => {
    const job = {
      frequency,
      estimatedHoursPerWeek: hours,
      supportSessionsPerWeek: sessions,
      hoursDescription: '5 to 10 hours',
    };
    expect(hoursInWords(job)).toEqual(lines);
    // The job type is the first total in every case, so it is split off and compared apart from
    // the figures.
    const [type, ...rest] = jobTotals(job, 'Once off').map(({ value }) => value);
    expect([type, rest]).toEqual([frequency === 'ongoing' ? 'Ongoing' : 'Once off', totals]);
  });

  it.each([
    ['ongoing', 1.5, 1, ['1.5 hours per week', '1 session per week']],
    ['once_off', 1, 3, ['1 hour per week']],
  ])('count a job that is %s while it is written', (frequency, hours, sessions, lines) => {
    // The once-off row has 3 sessions, which are dropped, though its hour is still counted per
    // week.
    const job = { frequency, estimatedHoursPerWeek: hours, supportSessionsPerWeek: sessions };
    expect(draftedHoursInWords(job)).toEqual(lines);
  });

  it('name the day on which a job starts at its place, wherever the phone is', () => {
    // Half past midnight at +11:00 is 13:30 UTC on the day before, so a conversion to the phone's
    // own zone could name 4 January.
    const startTime = '2027-01-05T00:30:00+11:00';
    expect(getStartTimeString(startTime)).toBe('From 05 January 2027 onwards');
    expect(getStartTimeString(startTime, false)).toBe('From 05 Jan 2027 onwards');
    expect(startInWords({ timestamps: { startTime } })).toBe('From 5 January 2027 onwards');
    // A missing start has a wording of its own, but a text that is no date gives an empty string,
    // not "From  onwards".
    expect([getStartTimeString(null), getStartTimeString('soon')]).toEqual(['Starting as soon as possible', '']);
  });

  // Seconds are rounded up to whole minutes before hours are split off: 3541 become 60 minutes, so
  // "1 hr" without a rest, and 3650 become 61, so "1 hr 1 min".
  it.each([
    [0, 'Same suburb'],
    [61, '~ 2 min drive'],
    [3540, '~ 59 min drive'],
    [3541, '~ 1 hr drive'],
    [3650, '~ 1 hr 1 min drive'],
  ])('say how far %s seconds are', (seconds, text) => {
    expect(getTravelTimeString(seconds)).toBe(text);
  });
});
