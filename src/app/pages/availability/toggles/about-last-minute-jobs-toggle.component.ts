import { Component, inject, signal } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { Phone } from '@core/device/phone';
import { JobsService } from '@core/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { UtilityService } from '@core/overlays/utility.service';
import { StorageService } from '@core/storage/storage.service';
import { SettingSwitchComponent } from './setting-switch.component';

@Component({
  selector: 'app-about-last-minute-jobs-toggle',
  imports: [SettingSwitchComponent],
  template: `
    <app-setting-switch
      heading="Tell me about Last Minute jobs"
      textWhenOn="We’ll help you find jobs that start in the next 48 hours by sending you notifications."
      textWhenOff="Turn on this setting to be sent notifications for jobs that start in the next 48 hours."
      [change]="flexAvailabilityChanged"
      [isReady]="isReady()"
      [(isOn)]="flex"
    />
  `,
})
export class AboutLastMinuteJobsToggleComponent {
  private readonly accountService = inject(AccountService);
  private readonly jobsService = inject(JobsService);
  private readonly overlays = inject(OverlaysService);
  private readonly phone = inject(Phone);
  private readonly storage = inject(StorageService);
  private readonly utilityService = inject(UtilityService);

  readonly flexEnabledKey = 'flex_enabled';
  protected readonly flex = signal(false);
  protected readonly isReady = signal(false);

  constructor() {
    void this.read();
  }

  protected readonly flexAvailabilityChanged = async (isOn: boolean) => {
    if (isOn && this.phone.isNative && !(await this.phone.push.hasPermission())) {
      await this.utilityService.showAlert(
        'Push notifications required',
        'To make yourself available, please enable push notifications in your application settings.',
        () => void this.phone.openSettings('application_details'),
      );
      return false;
    }
    return isOn || (await this.isSureToTurnOff()) ? this.setFlexAvailability(isOn) : true;
  };

  /** What was last set on this device counts before what the back end knows. */
  private async read(): Promise<void> {
    await this.storage.ready();
    const stored = await this.storage.get<boolean>(this.flexEnabledKey);
    if (stored === null && !(await this.accountService.accountDataReady())) return this.isReady.set(true);
    this.flex.set(stored ?? !!this.accountService.user?.flexEnabledAt);
    this.isReady.set(true);
    await this.setFlexAvailabilityInStorage(this.flex());
  }

  private isSureToTurnOff(): Promise<boolean> {
    return this.overlays.ask({
      header: 'Turn off Last Minute job notifications?',
      message: 'We’ll stop sending you notifications for jobs that start in the next 48 hours.',
      no: 'CANCEL',
      yes: 'TURN OFF NOW',
    });
  }

  /** The back end may refuse: its answer says whether the worker is available from now on. */
  private async setFlexAvailability(value: boolean): Promise<boolean> {
    try {
      const answer = await this.jobsService.setUserAvailability(value);
      if (!answer) return !value;
      const isAvailable = value && answer.response === true;
      await this.setFlexAvailabilityInStorage(isAvailable);
      if (value && !isAvailable) await this.utilityService.showErrorAlert(actionFailed);
      return isAvailable;
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
      return !value;
    }
  }

  private setFlexAvailabilityInStorage(isAvailable: boolean): Promise<void> {
    return this.storage.set(this.flexEnabledKey, isAvailable);
  }
}
