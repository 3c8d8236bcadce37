/*
 * Follows a press of Next through its stages: waiting for the page, preparing, checking, saving
 * and moving on. Each test makes one stage refuse, fail or wait, and checks that the later ones
 * don't run. The shared mocks stand for saving, for moving on and for the alert about a failure.
 */
import { TestBed } from '@angular/core/testing';
import { playOverlays } from '@core/overlays/overlays.fixture';
import { beforeEach, expect, it, vi } from 'vitest';
import { injectSubmitStep } from './submit-step';

const overlays = { tellFailure: vi.fn() };
const save = vi.fn();
const then = vi.fn();
let submitStep: ReturnType<typeof injectSubmitStep>;

beforeEach(() => {
  // Has to come first, since it also takes away the results that tests gave the mocks. A save that
  // resolves to undefined counts as done; only false keeps the page.
  vi.resetAllMocks();
  save.mockResolvedValue(undefined);
  TestBed.configureTestingModule({ providers: [playOverlays(overlays)] });
  submitStep = TestBed.runInInjectionContext(injectSubmitStep);
});

it('asks for the missing answers only when the page has loaded, and saves only complete ones', async () => {
  const check = vi.fn(() => false);
  await submitStep({ ready: () => false, check, save, then });
  expect(check).not.toHaveBeenCalled();
  await submitStep({ ready: () => true, check, save, then });
  expect(save).not.toHaveBeenCalled();
  check.mockReturnValue(true);
  await submitStep({ ready: () => true, check, save, then });
  expect(then).toHaveBeenCalledOnce();
});

it('lets a press that came too early wait for the page', async () => {
  // Filled with the promise's own resolver once `ready` is asked, so the test decides when the
  // page has loaded.
  let load = (_: boolean) => {};
  const pressed = submitStep({ ready: () => new Promise(resolve => (load = resolve)), save, then });
  await Promise.resolve();
  expect(save).not.toHaveBeenCalled();
  load(true);
  await pressed;
  expect(then).toHaveBeenCalledOnce();
});

it('checks nothing before it has asked what the answers depend on', async () => {
  const check = vi.fn(() => true);
  // Fails on the first press and works on the second, which shows that a failed press doesn't
  // block the next.
  const prepare = vi.fn().mockRejectedValueOnce(new Error('Out of order')).mockResolvedValue(undefined);
  await submitStep({ prepare, check, save, then });
  expect(overlays.tellFailure).toHaveBeenCalledOnce();
  expect(check).not.toHaveBeenCalled();
  await submitStep({ prepare, check, save, then });
  expect(then).toHaveBeenCalledOnce();
});

it('counts one press at a time', async () => {
  // The second press arrives while the first is still running and is dropped, not queued.
  await Promise.all([submitStep({ save, then }), submitStep({ save, then })]);
  expect(save).toHaveBeenCalledOnce();
  await submitStep({ save, then });
  expect(save).toHaveBeenCalledTimes(2);
});

it.each([
  ['a failure', () => save.mockRejectedValue(new Error('Out of order')), 1],
  ['a save that keeps the page', () => save.mockResolvedValue(false), 0],
])('stays after %s', async (_, prepare, alerts) => {
  // Runs after `beforeEach`, so its result for `save` replaces the default. Only the failure
  // raises an alert.
  prepare();
  await submitStep({ save, then });
  expect(then).not.toHaveBeenCalled();
  expect(overlays.tellFailure).toHaveBeenCalledTimes(alerts);
});
