import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { Phone } from '../device/phone';
import { FeatureFlagFacade } from './feature-flag.facade';
import { RemoteConfigService } from './remote-config.service';

const steps = ['setSettings', 'fetchAndActivate', 'getAll'];

function setUp({ isNative = true, isOn = true, failing = '' } = {}) {
  const calls: string[] = [];
  const call = (name: string) => async () => {
    calls.push(name);
    if (name === failing) throw new Error('no answer');
    return { colour: 'plum' };
  };
  const remoteConfig = Object.fromEntries(steps.map(name => [name, call(name)]));
  const facade = { isFeatureEnabled: async ([key]: string[]) => ({ [key]: isOn }) };
  TestBed.configureTestingModule({
    providers: [
      { provide: Phone, useValue: { isNative, ready: async () => {}, remoteConfig } },
      { provide: FeatureFlagFacade, useValue: facade },
    ],
  });
  return { calls, service: TestBed.inject(RemoteConfigService) };
}

it('fetches its values once a run', async () => {
  const { calls, service } = setUp();
  await service.initialise();
  await service.initialise();
  expect(calls).toEqual(steps);
  expect(await firstValueFrom(service.remoteConfig$)).toEqual({ colour: 'plum' });
});

it.each([{ isNative: false }, { isOn: false }])('asks for nothing with %o', async options => {
  const { calls, service } = setUp(options);
  await service.initialise();
  expect(calls).toEqual([]);
});

it.each([
  ['setSettings', 'set configuration'],
  ['fetchAndActivate', 'fetch config'],
  ['getAll', 'get values'],
])('ends when %s fails', async (failing, step) => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  const { calls, service } = setUp({ failing });
  await service.initialise();
  expect(calls.at(-1)).toBe(failing);
  expect(log).toHaveBeenCalledWith(`[Remote Config] was unable to ${step} due to the error:`, 'no answer');
  expect(await firstValueFrom(service.isInitialised$)).toBe(false);
});
