import { inject, NgModule } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { Phone } from './device/phone';
import { FeatureFlagEffects } from './flags/feature-flag.effects';
import { featureFlagFeature } from './flags/feature-flag.store';
import { RemoteConfigService } from './flags/remote-config.service';
import { DatadogRumService } from './monitoring/datadog-rum.service';
import { LoggerService } from './monitoring/logger.service';
import { AnalyticsService } from './services/analytics/analytics.service';
import { AuthService } from './session';
import { SoftBanEffects } from './soft-ban/soft-ban.effects';
import { softBanFeature } from './soft-ban/soft-ban.store';
import { installCookieStore } from './start/cookie-store';
import { FirstScreen } from './start/first-screen';

/** A module of its own, so that the slices stand before the next one starts what reads them. */
@NgModule({
  providers: [
    provideState(featureFlagFeature),
    provideState(softBanFeature),
    provideEffects(FeatureFlagEffects, SoftBanEffects),
  ],
})
class StateModule {}

/** Starts what runs beside every screen. */
@NgModule({ imports: [StateModule] })
export class CoreModule {
  constructor() {
    if (inject(CoreModule, { optional: true, skipSelf: true })) {
      throw new Error('CoreModule has already been loaded. Import CoreModule in the AppModule only.');
    }
    const phone = inject(Phone);
    if (phone.isNative && phone.os === 'ios') installCookieStore();

    const logger = inject(LoggerService);
    const rum = inject(DatadogRumService);
    const remoteConfig = inject(RemoteConfigService);
    inject(AnalyticsService).initialise();
    rum.manageUserSessionRecording(inject(AuthService).userAuthStatusSubject).subscribe();
    void inject(FirstScreen).shown.then(() => {
      void logger.initialise();
      void rum.initialise();
      void remoteConfig.initialise();
    });
  }
}
