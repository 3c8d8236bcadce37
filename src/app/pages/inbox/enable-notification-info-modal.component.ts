/*
 * Explains to somebody without push messages how to allow them, and leads to the phone's settings.
 * The one button closes the modal and then opens the settings page that suits the operating
 * system.
 */
import { Component, inject } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { Phone } from '@core/device/phone';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** How to turn on push messages. */
@Component({
  selector: 'app-enable-notification-info-modal',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame>
      <zelvo-heading heading="h2" color="purple-500">Allow push notifications</zelvo-heading>
      <img alt="" [src]="picture" />
      <p>You're not getting notifications about incoming messages on your device.</p>
      <p><strong>How to:</strong></p>
      <ul>
        <li>Open settings</li>
        <li>Select notifications</li>
        <li>Turn on allow notifications</li>
      </ul>
      <div class="buttons">
        <zelvo-button expand="block" size="large" (onClick)="openNotificationSetting()">Open settings</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styles: `
    img {
      display: block;
      max-width: 12rem;
      margin: 1rem auto;
    }
  `,
})
export class EnableNotificationInfoModalComponent {
  private readonly phone = inject(Phone);
  private readonly closeModal = injectCloseOwnModal();
  protected readonly picture = brandImage('conversations_empty.svg');

  protected async openNotificationSetting(): Promise<void> {
    // Awaited before the settings open, since they take the person out of the app: on coming back
    // the modal is gone instead of still asking for what may have been done.
    await this.closeModal();
    // The key depends on the system: 'ios' gets the app's details, and whatever else os holds gets
    // the notification page.
    await this.phone.openSettings(this.phone.os === 'ios' ? 'application_details' : 'notification_id');
  }
}
