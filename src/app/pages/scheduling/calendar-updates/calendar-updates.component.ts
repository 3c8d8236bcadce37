import { Component, inject, linkedSignal, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EventCardComponent } from '@components/scheduling/event-card.component';
import { OverlaysService } from '@core/overlays/overlays.service';
import { earliestFirst, type ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import { SessionLiveUpdateService } from '@domains/scheduling/session-live-update.service';
import { Latest } from '@core/util/latest';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { merge } from 'rxjs';

/** The id by which the modal is closed, also from under another one. */
export const calendarUpdates = 'calendarUpdates';

/** The sessions that wait for the person's answer. Goes by itself once none does. */
@Component({
  selector: 'app-calendar-updates',
  imports: [ButtonComponent, EventCardComponent, HeadingComponent, IonContent, ModalBackComponent],
  template: `
    <ion-content>
      <div class="column">
        <div class="head">
          <zelvo-heading heading="h3" headingStyle="h2" color="purple-500">Waiting for you to respond</zelvo-heading>
          <app-modal-back icon="zv-close" ariaLabel="close" />
        </div>
        @for (event of events(); track event.derivedUniqueId) {
          <app-event-card
            [eventDetail]="event"
            [includeDateInSummary]="true"
            (onEventClicked)="goToPlanSessionDetail($event)"
          />
        }
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Close</zelvo-button>
      </div>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    .head {
      display: flex;
      align-items: flex-start;
      justify-content: space-between;
      margin-inline-end: -12px;
    }
    zelvo-heading {
      margin: 0.5rem 0 0;
    }
    ion-content {
      --background: var(--zv-grey-50);
    }
    .column {
      display: grid;
      gap: 0.75rem;
      max-width: 40rem;
      margin: 0 auto;
      padding: calc(1rem + var(--ion-safe-area-top, 0px)) var(--ion-padding)
        calc(1rem + var(--ion-safe-area-bottom, 0px));
    }
  `,
})
export class CalendarUpdatesComponent {
  private readonly schedulingService = inject(SchedulingService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly latest = new Latest();

  readonly scheduledEvents = input.required<ScheduledEvent[]>();
  protected readonly events = linkedSignal(this.scheduledEvents);

  constructor() {
    const changes = [this.schedulingService.changes.all$, inject(SessionLiveUpdateService).listenToLiveUpdate$()];
    merge(...changes)
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.refresh());
    this.schedulingService
      .onActionCloseWaitingFroReplyModal()
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.closeModal());
  }

  protected async goToPlanSessionDetail({ derivedUniqueId }: ScheduledEvent): Promise<void> {
    await this.closeModal();
    await this.navController.navigateForward(['/plan-session/plan-session-detail', derivedUniqueId]);
  }

  protected closeModal(): Promise<boolean> {
    return this.overlays.closeModal(undefined, calendarUpdates);
  }

  private async refresh(): Promise<void> {
    const events = await this.latest.ask(() => this.schedulingService.getScheduledEvents(false)).catch(() => null);
    if (events?.length) this.events.set(earliestFirst(events));
    else if (events) await this.closeModal();
  }
}
