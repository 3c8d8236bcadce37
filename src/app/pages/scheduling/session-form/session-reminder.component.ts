import { Component, inject, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AuthService } from '@core/session';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonIcon } from '@shared/icons/icon.component';
import type { SessionForm } from './session-form';

/** The planner's own reminder, and who sees the session. Who switches the reminder is asked whether they are sure. */
@Component({
  selector: 'app-session-reminder',
  imports: [IonIcon, IonToggle, ReactiveFormsModule],
  template: `
    <ion-toggle
      justify="start"
      labelPlacement="end"
      [formControl]="form().group.controls.creatorReminder"
      (ionChange)="confirm($event.detail.checked)"
      >Remind me 24 hours before</ion-toggle
    >
    <p class="zelvo-note fact">
      <ion-icon name="zv-info-line" aria-hidden="true" /><span
        >Your planned session is shared with them. It's only visible to you and your {{ other }}.</span
      >
    </p>
  `,
  styles: `
    ion-toggle {
      margin-block: 0.75rem;
    }
    .zelvo-note {
      background: var(--zv-grey-50);
    }
  `,
})
export class SessionReminderComponent {
  private readonly overlays = inject(OverlaysService);

  readonly form = input.required<SessionForm>();

  protected readonly other = inject(AuthService).userIs('carer') ? 'client' : 'worker';

  protected async confirm(isOn: boolean): Promise<void> {
    const which = this.form().recurrence().recurrenceType === 'one_off' ? 'the' : 'this and the following';
    const isSure = await this.overlays.ask({
      header: `Turn ${isOn ? 'on' : 'off'} reminder?`,
      message: `You ${isOn ? 'will' : 'won’t'} receive a reminder 24 hours before ${which} planned session.`,
      no: 'Cancel',
      yes: 'Yes',
      backdropDismiss: false,
    });
    if (!isSure) this.form().group.controls.creatorReminder.setValue(!isOn);
  }
}
