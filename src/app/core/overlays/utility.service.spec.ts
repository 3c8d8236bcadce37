import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Phone } from '../device/phone';
import { playOverlays } from './overlays.fixture';
import { UtilityService } from './utility.service';

describe('UtilityService', () => {
  const open = vi.fn();
  const toast = vi.fn();
  let utility: UtilityService;

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [{ provide: Phone, useValue: { open } }, playOverlays({ toast })],
    });
    utility = TestBed.inject(UtilityService);
  });

  it.each([
    ['https://web.zelvo.example/jobs?id=1', true],
    ['HTTP://zelvo.example', true],
    ['mailto:support@zelvo.example', true],
    ['tel:+611300555016', true],
    ['javascript:alert(1)', false],
    [' java\nscript:alert(1)', false],
    ['data:text/html,<script>alert(1)</script>', false],
    ['intent://scan#Intent;scheme=zxing;end', false],
    ['file:///etc/hosts', false],
    ['/tabs/home', false],
    ['', false],
  ])('opens "%s" outside the app: %s', async (url, isOpened) => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    await utility.openExternalLink(url);
    expect(open.mock.calls).toEqual(isOpened ? [[url, '_system']] : []);
    expect(warn.mock.calls).toEqual(isOpened ? [] : [['An address that the app does not open was ignored.']]);
  });

  it('announces a toast only when asked', async () => {
    await utility.successToast('Saved');
    await utility.successToast('Saved', true);
    expect(toast.mock.calls.map(([text, options]) => [text, options])).toEqual([
      ['Saved', { cssClass: 'success-toast', announce: false }],
      ['Saved', { cssClass: 'success-toast', announce: true }],
    ]);
  });

  it('shapes texts and records', () => {
    expect(utility.capitalize('mARA')).toBe('Mara');
    expect(utility.pickValuesFromObject({ a: 1, b: undefined, c: 3 }, ['a', 'b'])).toEqual({ a: 1, b: undefined });
  });
});
