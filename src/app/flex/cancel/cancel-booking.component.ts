import { Component, inject, input } from '@angular/core';
import { AuthService } from '@core/session';
import { CancellationPolicyComponent } from '../pieces/cancellation-policy.component';
import { LastMinuteDialogComponent } from '../pieces/last-minute-dialog.component';
import { MessageButtonComponent } from '../pieces/message-button.component';

/** Who can't keep a booking tells the other side, in their chat. */
@Component({
  selector: 'app-cancel-booking',
  imports: [CancellationPolicyComponent, LastMinuteDialogComponent, MessageButtonComponent],
  template: `
    <app-last-minute-dialog no="Back" [heading]="isWorker ? 'Cancel Booking?' : 'Cancel Job?'">
      <p>
        Things sometimes come up, especially in these difficult times. That’s why we are currently
        <strong>waiving our normal cancellation penalty.</strong>
      </p>
      <app-cancellation-policy />
      <p>To confirm the cancellation, message the {{ other }} and let them know you can’t make it.</p>
      @if (!isWorker || channelUrl()) {
        <app-message-button
          slot="answer"
          [buttonText]="'Message ' + other"
          [channelUrl]="channelUrl()"
          [userId]="userId()"
        />
      }
    </app-last-minute-dialog>
  `,
  styles: ':host { display: contents; }',
})
export class CancelBookingComponent {
  protected readonly isWorker = inject(AuthService).userIs('carer');
  protected readonly other = this.isWorker ? 'client' : 'worker';

  /** Of the other side. */
  readonly userId = input<string | null>();
  readonly channelUrl = input<string | null>();
}
