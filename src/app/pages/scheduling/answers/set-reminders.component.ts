import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { ButtonComponent } from '@shared/button/button.component';
import { SessionQuestionComponent } from '../session-question.component';

const dayInSeconds = 86400;

/** The person's own reminder of a session. */
@Component({
  selector: 'app-set-reminders',
  imports: [ButtonComponent, IonToggle, SessionQuestionComponent],
  template: `
    @let isOn = remindMe();
    <app-session-question
      heading="Set reminders"
      includeRecurrenceSummary
      [participantAttendee]="roles().participantAttendee"
      [scheduledEventDetail]="scheduledEventDetail()"
    >
      <ion-toggle
        justify="start"
        labelPlacement="end"
        [checked]="isOn"
        (ionChange)="remindMe.set($event.detail.checked)"
        >Remind me 24 hours before the session starts</ion-toggle
      >
      <p aria-live="polite">
        Reminders are turned {{ isOn ? 'on' : 'off' }}. You {{ isOn ? 'will' : "won't" }} receive a 24 hour reminder
        before this planned session.
      </p>
      <div slot="buttons" class="buttons">
        <zelvo-button expand="block" (onClick)="setReminder()">Set reminders</zelvo-button>
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Close</zelvo-button>
      </div>
    </app-session-question>
  `,
  styles: `
    :host {
      display: contents;
    }
    ion-toggle {
      min-height: 44px;
    }
  `,
})
export class SetRemindersComponent {
  private readonly schedulingService = inject(SchedulingService);
  private readonly overlays = inject(OverlaysService);
  protected readonly closeModal = injectCloseOwnModal();
  private readonly saving = new SingleFlight();

  readonly scheduledEvent = input.required<ScheduledEvent>();

  protected readonly roles = computed(() => this.schedulingService.getAttendeesAndScheduleByMe(this.scheduledEvent()));
  protected readonly remindMe = linkedSignal(() => !!this.roles().currentAttendee?.notifyBeforeSeconds);
  protected readonly scheduledEventDetail = computed(() =>
    this.schedulingService.parseRecurrenceDetail(this.scheduledEvent(), this.roles().participantAttendee?.id),
  );

  protected setReminder(): Promise<void> {
    return this.saving.run(async () => {
      try {
        await this.overlays.busy('Loading...', () =>
          this.schedulingService.updateScheduledEventNotifySeconds({
            derivedUniqueId: this.scheduledEvent().derivedUniqueId,
            attendeeReminderOption: this.remindMe() ? dayInSeconds : 0,
          }),
        );
        await this.closeModal();
      } catch (failure) {
        await this.overlays.tellFailure(failure);
      }
    });
  }
}
