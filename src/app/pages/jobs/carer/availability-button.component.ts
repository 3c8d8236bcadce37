import { Component, inject, input } from '@angular/core';
import { LastMinuteAvailabilityService } from '@domains/availability/last-minute-availability.service';
import { Phone } from '@core/device/phone';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { settledSwitch } from '@shared/switch/settled-switch';

/** The switch by which workers hear of jobs at short notice. */
@Component({
  selector: 'app-availability-button',
  imports: [IonSpinner, IonToggle],
  template: `
    <div class="first" [class.apart]="!nested()">
      @if (available() === undefined) {
        <h2>Last Minute Job Availability</h2>
        <ion-spinner aria-label="Loading" />
      } @else {
        <ion-toggle justify="space-between" [checked]="available()!" (ionChange)="onSwitch($event)"
          ><h2>{{ available() ? 'Available' : 'Not available' }} for Last Minute jobs</h2></ion-toggle
        >
      }
    </div>
    <p>Access jobs only available for the next 4 to 48 hours.</p>
  `,
  styles: `
    :host {
      display: block;
    }
    .first {
      display: flex;
      align-items: center;
      justify-content: space-between;
      min-height: 2.75rem;
    }
    .first.apart {
      margin-bottom: 0.5rem;
    }
    ion-toggle {
      width: 100%;
    }
    h2 {
      margin: 0;
      color: var(--zv-purple-500);
      font-size: min(1.25rem, 8vw);
      font-weight: 700;
      line-height: 1.3;
    }
    p {
      margin: 0;
    }
  `,
  host: { '[class]': 'bgColor()' },
})
export class AvailabilityButtonComponent {
  private readonly availability = inject(LastMinuteAvailabilityService);
  private readonly overlays = inject(OverlaysService);
  private readonly phone = inject(Phone);

  readonly bgColor = input('');
  readonly nested = input(false);

  /** Unknown until the account is there. */
  readonly available = this.availability.isAvailable;
  protected readonly onSwitch = settledSwitch(
    () => !!this.available(),
    isWanted => this.change(isWanted),
  );

  private async change(isWanted: boolean): Promise<void> {
    try {
      const isReachable = !isWanted || (await this.isReachable());
      if (!isReachable) await this.tellAboutPushes();
      await this.availability.change(isWanted && isReachable);
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
    }
  }

  /** These jobs come by push message. */
  private async isReachable(): Promise<boolean> {
    return !this.phone.isNative || this.phone.push.hasPermission();
  }

  private async tellAboutPushes(): Promise<void> {
    const message = 'To make yourself available, please enable push notifications in your application settings.';
    const openSettings = () => void this.phone.openSettings('application_details');
    await this.overlays.alert(notice('Push Notifications Required', message, openSettings));
  }
}
