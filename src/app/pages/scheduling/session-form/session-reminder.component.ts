import { Component, inject, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { OverlaysService } from '@core/overlays/overlays.service';
import { IonToggle } from '@ionic/angular/ion-toggle';
import type { SessionForm } from './session-form';

/** The planner's own reminder. Who switches it is asked whether they are sure. */
@Component({
  selector: 'app-session-reminder',
  imports: [IonToggle, ReactiveFormsModule],
  template: `
    <ion-toggle
      justify="start"
      labelPlacement="end"
      [formControl]="form().group.controls.creatorReminder"
      (ionChange)="confirm($event.detail.checked)"
      >Remind me 24 hours before</ion-toggle
    >
  `,
})
export class SessionReminderComponent {
  private readonly overlays = inject(OverlaysService);

  readonly form = input.required<SessionForm>();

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
