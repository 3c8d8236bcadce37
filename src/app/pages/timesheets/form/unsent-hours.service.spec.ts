/*
 * Runs the real service against a Map that stands in for storage and a user variable that stands
 * in for the session. Entries are kept, the user is swapped between calls, and the finds show that
 * both the person and the place have to match.
 */
import { TestBed } from '@angular/core/testing';
import { AuthService } from '@core/session';
import { StorageService } from '@core/storage/storage.service';
import { UnsentHoursService } from './unsent-hours.service';

const values = new Map<string, unknown>();
const storage = {
  ready: () => Promise.resolve(),
  get: (key: string) => Promise.resolve(values.get(key) ?? null),
  set: (key: string, value: unknown) => Promise.resolve(void values.set(key, value)),
  remove: (key: string) => Promise.resolve(void values.delete(key)),
};
let user: { custom: { id: number } } | null = { custom: { id: 7 } };

it('gives entries back only to who typed them, where they were typed', async () => {
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { getUser: () => user } },
      { provide: StorageService, useValue: storage },
    ],
  });
  const unsent = TestBed.inject(UnsentHoursService);
  // Both calls rewrite the same stored list, so this pair fails if one write drops the other's
  // entry.
  await Promise.all([unsent.keep('8003', 'Half a sentence'), unsent.keep('8005', 'Another')]);
  user = null; // the session has ended under the form
  await unsent.keep('8003', 'Nobody knows whose');
  user = { custom: { id: 8 } };
  expect(await unsent.find('8003')).toBeUndefined();
  user = { custom: { id: 7 } };
  expect(await unsent.find('8004')).toBeUndefined();
  expect(await unsent.find('8003')).toBe('Half a sentence');
  await unsent.forget('8003');
  expect([await unsent.find('8003'), await unsent.find('8005')]).toEqual([undefined, 'Another']);
});
