import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { installCookieStore } from './cookie-store';

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2027-01-05T00:00:00Z') });
  localStorage.clear();
  installCookieStore();
});
afterEach(() => {
  vi.useRealTimers();
  Reflect.deleteProperty(document, 'cookie');
});

it('keeps cookies until they run out', () => {
  document.cookie = 'visitor=42; path=/; expires=Wed, 06 Jan 2027 00:00:00 GMT; secure';
  document.cookie = 'theme=a=b';
  expect(document.cookie.split('; ').sort()).toEqual(['theme=a=b', 'visitor=42']);
  vi.setSystemTime(new Date('2027-01-07T00:00:00Z'));
  expect(document.cookie).toBe('theme=a=b');
  expect(localStorage.getItem('cookie-visitor')).toBeNull();
});

it('forgets a cookie that is written with a time in the past', () => {
  document.cookie = 'visitor=42';
  document.cookie = 'visitor=; Expires=Thu, 01 Jan 1970 00:00:00 GMT';
  expect(document.cookie).toBe('');
});
