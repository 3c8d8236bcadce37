import { Component, effect, inject, input, signal } from '@angular/core';
import type { AccountUser } from '@core/account/account.service';
import { LastMinuteAvailabilityService } from '@domains/availability/last-minute-availability.service';
import { Phone } from '@core/device/phone';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToggle } from '@ionic/angular/ion-toggle';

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
        <ion-toggle justify="space-between" [checked]="available()!" (ionChange)="onSwitch($event.target)"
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

  readonly user = input<AccountUser | null>();
  readonly bgColor = input('');
  readonly nested = input(false);

  /** Unknown until the account is there. */
  readonly available = signal<boolean | undefined>(undefined);
  private isChanging = false;

  constructor() {
    effect(() => {
      const user = this.user();
      if (user && this.available() === undefined) void this.availability.read(user).then(is => this.available.set(is));
    });
  }

  protected async onSwitch(toggle: HTMLIonToggleElement): Promise<void> {
    // The kit reports what is put back, too; a press during a change has no effect.
    if (!this.isChanging && toggle.checked !== this.available()) {
      this.isChanging = true;
      await this.availabilityChanged(toggle.checked);
      this.isChanging = false;
    }
    toggle.checked = !!this.available();
  }

  private async availabilityChanged(value: boolean): Promise<void> {
    const before = this.available();
    this.available.set(value);
    try {
      if (value && !(await this.isReachable())) {
        this.available.set(false);
        await this.tellAboutPushes();
      }
      this.available.set((await this.availability.change(!!this.available())) ?? before);
    } catch (failure) {
      this.available.set(before);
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
