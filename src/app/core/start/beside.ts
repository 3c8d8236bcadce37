import type { Injector } from '@angular/core';
import { RemoteConfigService } from '../flags/remote-config.service';
import { DatadogRumService } from '../monitoring/datadog-rum.service';
import { LoggerService } from '../monitoring/logger.service';
import { AuthService } from '../session';

/** Starts what runs beside every screen and keeps none waiting. */
export async function startBeside(injector: Injector): Promise<void> {
  const rum = injector.get(DatadogRumService);
  void injector.get(LoggerService).initialise();
  void rum.initialise();
  void injector.get(RemoteConfigService).initialise();
  rum.manageUserSessionRecording(injector.get(AuthService).userAuthStatusSubject).subscribe();
  const { CovidModalService } = await import('@pages/notices/covid-modal.service');
  injector.get(CovidModalService).initializeCovidModalService();
}
