import { Component, inject, signal } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { LastMinuteAvailabilityService } from '@domains/availability/last-minute-availability.service';
import { Phone } from '@core/device/phone';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { UtilityService } from '@core/overlays/utility.service';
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
  private readonly availability = inject(LastMinuteAvailabilityService);
  private readonly overlays = inject(OverlaysService);
  private readonly phone = inject(Phone);
  private readonly utilityService = inject(UtilityService);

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

  private async read(): Promise<void> {
    const isKnown = await this.accountService.accountDataReady();
    this.flex.set(await this.availability.read(isKnown ? this.accountService.user : null));
    this.isReady.set(true);
  }

  private isSureToTurnOff(): Promise<boolean> {
    return this.overlays.ask({
      header: 'Turn off Last Minute job notifications?',
      message: 'We’ll stop sending you notifications for jobs that start in the next 48 hours.',
      no: 'CANCEL',
      yes: 'TURN OFF NOW',
    });
  }

  private async setFlexAvailability(value: boolean): Promise<boolean> {
    try {
      const isAvailable = (await this.availability.change(value)) ?? !value;
      if (value && !isAvailable) await this.utilityService.showErrorAlert(actionFailed);
      return isAvailable;
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
      return !value;
    }
  }
}
