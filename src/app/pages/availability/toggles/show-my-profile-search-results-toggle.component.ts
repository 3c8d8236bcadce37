import { Component, inject } from '@angular/core';
import { markup } from '@core/overlays/markup';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectAvailabilityToggle } from './inject-availability-toggle';
import { SettingSwitchComponent } from './setting-switch.component';

const showing = {
  header: 'Show your profile?',
  message: markup`
    <p>To help clients avoid disappointment, we’ll ask that you:</p>
    <ul>
      <li>Confirm your availability at least once a month</li>
      <li>Respond to private job requests within 24 hours</li>
      <li>Keep the information in your profile up to date</li>
    </ul>`,
  no: 'Cancel',
  yes: 'Show my profile',
  backdropDismiss: false,
};
const hiding = {
  header: 'Hide your profile?',
  message: "People seeking support won't be able to find your profile in search results.",
  no: 'Cancel',
  yes: 'Hide my profile',
  backdropDismiss: false,
};

@Component({
  selector: 'app-show-my-profile-search-results-toggle',
  imports: [SettingSwitchComponent],
  template: `
    <app-setting-switch
      heading="Show my profile in search results"
      textWhenOn="People seeking support can find your profile and message you with job requests."
      textWhenOff="Turn on this setting so people seeking support will be able to find your profile and message you with job requests."
      [change]="setShowMyProfileAvailability"
      [setting]="setting.record"
    />
  `,
})
export class ShowMyProfileSearchResultsToggleComponent {
  private readonly overlays = inject(OverlaysService);

  protected readonly setting = injectAvailabilityToggle('available');

  protected readonly setShowMyProfileAvailability = async (isOn: boolean) =>
    (await this.overlays.ask(isOn ? showing : hiding)) ? this.setting.update(isOn) : !isOn;
}
