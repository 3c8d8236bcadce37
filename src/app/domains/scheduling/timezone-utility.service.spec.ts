import { TestBed } from '@angular/core/testing';
import { afterEach, expect, it } from 'vitest';
import { setClock } from '@core/dates';
import { TimezoneUtilityService } from './timezone-utility.service';

afterEach(() => setClock());

it.each([
  ['2027-01-05T09:00:00+11:00', ['+11', '+10', '+8', '+10:30', '+9:30']],
  ['2027-07-05T09:00:00+10:00', ['+10', '+10', '+8', '+9:30', '+9:30']],
])('names the zones with their offsets at %s', (time, offsets) => {
  setClock(time, 'Australia/Lord_Howe');
  const timezones = TestBed.inject(TimezoneUtilityService);
  const options = timezones.generateTimezoneInfoOptions();
  expect(options.map(({ zeroFormatOffset }) => zeroFormatOffset)).toEqual(offsets);
  expect(options[3]).toMatchObject({ label: `Adelaide time (UTC ${offsets[3]})`, value: 'Australia/Adelaide' });
  options[0]!.label = 'changed';
  expect(timezones.generateTimezoneInfoOptions()[0]!.label).toMatch(/^Sydney/);
});
