import { inject, Service } from '@angular/core';
import { BehaviorSubject, ReplaySubject } from 'rxjs';
import { describeFailure } from '../api';
import { Phone } from '../device/phone';
import { FeatureFlagFacade } from './feature-flag.facade';

const flag = 'core__remote_config';

/** Values that are set for all phones from outside. Fetched once a run, on the phone, when its flag is on. */
@Service()
export class RemoteConfigService {
  private readonly phone = inject(Phone);
  private readonly featureFlagFacade = inject(FeatureFlagFacade);
  private readonly values = new ReplaySubject<Record<string, string>>(1);
  private readonly isInitialised = new BehaviorSubject(false);

  readonly remoteConfig$ = this.values.asObservable();
  readonly isInitialised$ = this.isInitialised.asObservable();

  async initialise(): Promise<void> {
    if (!this.phone.isNative) return;
    const { [flag]: isOn } = await this.featureFlagFacade.isFeatureEnabled([flag]);
    if (!isOn || this.isInitialised.value) return;
    await this.phone.ready();
    const { remoteConfig } = this.phone;
    let step = 'set configuration';
    try {
      await remoteConfig.setSettings({ fetchTimeout: 60, minimumFetchInterval: 900 });
      step = 'fetch config';
      await remoteConfig.fetchAndActivate();
      step = 'get values';
      this.values.next(await remoteConfig.getAll());
      this.isInitialised.next(true);
    } catch (failure) {
      console.error(`[Remote Config] was unable to ${step} due to the error:`, describeFailure(failure));
    }
  }
}
