import { inject, NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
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

/** Starts what runs beside every screen. */
@NgModule({
  imports: [
    StoreModule.forFeature(featureFlagFeature),
    StoreModule.forFeature(softBanFeature),
    EffectsModule.forFeature([FeatureFlagEffects, SoftBanEffects]),
  ],
})
export class CoreModule {
  constructor() {
    if (inject(CoreModule, { optional: true, skipSelf: true })) {
      throw new Error('CoreModule has already been loaded. Import CoreModule in the AppModule only.');
    }
    const phone = inject(Phone);
    if (phone.isNative && phone.os === 'ios') installCookieStore();

    const rum = inject(DatadogRumService);
    void inject(LoggerService).initialise();
    void rum.initialise();
    inject(AnalyticsService).initialise();
    void inject(RemoteConfigService).initialise();
    rum.manageUserSessionRecording(inject(AuthService).userAuthStatusSubject).subscribe();
  }
}
