import { inject, Injector, NgModule } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { developerTools } from '../../environments/developer-tools';
import { Phone } from './device/phone';
import { FeatureFlagEffects } from './flags/feature-flag.effects';
import { featureFlagFeature } from './flags/feature-flag.store';
import { AnalyticsService } from './services/analytics/analytics.service';
import { SoftBanEffects } from './soft-ban/soft-ban.effects';
import { softBanFeature } from './soft-ban/soft-ban.store';
import { storeParts } from './start/app-store';
import { installCookieStore } from './start/cookie-store';
import { FirstScreen } from './routes/first-screen';

/** Starts what runs beside every screen. */
@NgModule({
  providers: [
    {
      provide: storeParts,
      useValue: [
        developerTools,
        provideState(featureFlagFeature),
        provideState(softBanFeature),
        provideEffects(FeatureFlagEffects, SoftBanEffects),
      ],
    },
  ],
})
export class CoreModule {
  constructor() {
    if (inject(CoreModule, { optional: true, skipSelf: true })) {
      throw new Error('CoreModule has already been loaded. Import CoreModule in the AppModule only.');
    }
    const phone = inject(Phone);
    if (phone.isNative && phone.os === 'ios') installCookieStore();

    inject(AnalyticsService).initialise();
    const injector = inject(Injector);
    inject(FirstScreen)
      .shown.then(() => import('./start/beside'))
      .then(({ startBeside }) => startBeside(injector))
      .catch(failure => console.error('What runs beside the screens could not start:', failure));
  }
}
