import { Component, inject } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectAvailabilityToggle } from './inject-availability-toggle';
import { SettingSwitchComponent } from './setting-switch.component';

@Component({
  selector: 'app-about-jobs-toggle',
  imports: [SettingSwitchComponent],
  template: `
    <app-setting-switch
      heading="Tell me about jobs"
      textWhenOn="We'll help you find jobs by sending you recommendations and alerts."
      textWhenOff="Turn on this setting to receive recommendations and alerts for jobs."
      [change]="setJobAlertsAvailability"
      [setting]="setting.record"
    />
  `,
})
export class AboutJobsToggleComponent {
  private readonly overlays = inject(OverlaysService);

  protected readonly setting = injectAvailabilityToggle('availableForJobOpportunities');

  protected readonly setJobAlertsAvailability = async (isOn: boolean) =>
    isOn || (await this.isSureToTurnOff()) ? this.setting.update(isOn) : true;

  private isSureToTurnOff(): Promise<boolean> {
    return this.overlays.ask({
      header: 'Turn off job alerts and recommendations?',
      message: 'We’ll stop sending you recommendations and alerts for jobs matching your profile.',
      no: 'CANCEL',
      yes: 'TURN OFF NOW',
      backdropDismiss: false,
    });
  }
}
