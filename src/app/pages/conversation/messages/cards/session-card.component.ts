import { Component, computed, inject, type OnInit, signal } from '@angular/core';
import { SessionSummaryComponent } from '@components/scheduling/session-summary.component';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { MessageCard } from './message-card';

/** A session that one of the two has planned. */
@Component({
  selector: 'app-session-card',
  imports: [ButtonComponent, IonIcon, SessionSummaryComponent],
  template: `
    <div class="card">
      <div class="head">
        <ion-icon name="zv-calendar-line" aria-hidden="true" />
        {{ scheduling() ? 'New session' : scheduling() === null ? 'Session deleted' : 'Session' }}
      </div>
      @if (scheduling(); as session) {
        <div class="body">
          <app-session-summary icon="zv-clock-line" startSummaryWith="" [scheduledEventDetail]="session.detail" />
          <p>
            {{
              session.scheduledByMe
                ? 'You added a new session. They will need to accept or decline the session.'
                : 'Respond to let them know if you can make it.'
            }}
          </p>
          @if (session.currentAttendee?.rsvp !== 'no') {
            <zelvo-button
              expand="block"
              [category]="isLast() ? 'orange-500' : 'outline'"
              (onClick)="openSession(session.event.derivedUniqueId)"
              >View planned session</zelvo-button
            >
          }
        </div>
      }
    </div>
  `,
  styleUrl: './message-card.scss',
})
export class SessionCardComponent extends MessageCard implements OnInit {
  private readonly schedulingService = inject(SchedulingService);
  private readonly navController = inject(NavController);

  /** Null when the session is gone; nothing while nobody knows. */
  private readonly scheduledEvent = signal<ScheduledEvent | null | undefined>(undefined);
  protected readonly scheduling = computed(() => {
    const event = this.scheduledEvent();
    if (!event) return event;
    const roles = this.schedulingService.getAttendeesAndScheduleByMe(event);
    const otherId = roles.participantAttendee?.user.id;
    return { ...roles, event, detail: this.schedulingService.parseRecurrenceDetail(event, otherId) };
  });

  async ngOnInit(): Promise<void> {
    const key = this.data().derived_unique_id ?? '';
    this.scheduledEvent.set(await this.fetch(() => this.schedulingService.getScheduleEventDetail(key)));
  }

  protected openSession(derivedUniqueId: string): void {
    void this.navController.navigateForward(`/plan-session/plan-session-detail/${derivedUniqueId}`);
  }
}
