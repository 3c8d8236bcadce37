import { Component, input, type OnInit, signal } from '@angular/core';
import { daysToRespond, onDevice } from '@core/dates';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonIcon } from '@shared/icons/icon.component';

/** How long an application waits for its answer. */
@Component({
  selector: 'app-time-to-respond',
  imports: [IonChip, IonIcon],
  template: `
    @if (days(); as days) {
      @if (days > 1) {
        <ion-chip color="lilac-50">
          <ion-icon name="zv-hourglass-fill" aria-hidden="true" />
          <span
            ><strong>{{ days }} days</strong> left to respond</span
          >
        </ion-chip>
      } @else {
        <ion-chip color="cream-50">
          <ion-icon name="zv-hourglass-line" aria-hidden="true" />
          <span><strong>Last day</strong> to respond</span>
        </ion-chip>
      }
    }
  `,
})
export class TimeToRespondComponent implements OnInit {
  readonly expiryDate = input<string | null>();

  protected readonly days = signal(0);

  ngOnInit(): void {
    const expiry = onDevice(this.expiryDate());
    if (expiry.isValid) this.days.set(daysToRespond(expiry));
  }
}
