import { inject, NgModule } from '@angular/core';
import { Phone } from './device/phone';
import { DatadogRumService } from './monitoring/datadog-rum.service';
import { LoggerService } from './monitoring/logger.service';
import { AnalyticsService } from './services/analytics/analytics.service';
import { AuthService } from './session';
import { installCookieStore } from './start/cookie-store';

/** Starts what runs beside every screen. */
@NgModule()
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
    rum.manageUserSessionRecording(inject(AuthService).userAuthStatusSubject).subscribe();
  }
}
