import { Component, inject } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { LastMinuteAvailabilityService } from '@domains/availability/last-minute-availability.service';
import { Phone } from '@core/device/phone';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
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
      [setting]="{ value: isAvailable }"
    />
  `,
})
export class AboutLastMinuteJobsToggleComponent {
  private readonly availability = inject(LastMinuteAvailabilityService);
  private readonly overlays = inject(OverlaysService);
  private readonly phone = inject(Phone);

  protected readonly isAvailable = this.availability.isAvailable;

  constructor() {
    void inject(AccountService).accountDataReady();
  }

  protected readonly flexAvailabilityChanged = async (isOn: boolean) => {
    if (isOn && this.phone.isNative && !(await this.phone.push.hasPermission())) {
      await this.overlays.alert(
        notice(
          'Push notifications required',
          'To make yourself available, please enable push notifications in your application settings.',
          () => void this.phone.openSettings('application_details'),
        ),
      );
      return false;
    }
    return isOn || (await this.isSureToTurnOff()) ? this.setFlexAvailability(isOn) : true;
  };

  private isSureToTurnOff(): Promise<boolean> {
    return this.overlays.ask({
      header: 'Turn off Last Minute job notifications?',
      message: 'We’ll stop sending you notifications for jobs that start in the next 48 hours.',
      no: 'CANCEL',
      yes: 'TURN OFF NOW',
      backdropDismiss: false,
    });
  }

  private async setFlexAvailability(value: boolean): Promise<boolean> {
    try {
      await this.availability.change(value);
      if (value && !this.isAvailable()) await this.overlays.alert(notice('Error', actionFailed));
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
    }
    return !!this.isAvailable();
  }
}
