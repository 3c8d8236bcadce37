import { Directive, inject, input, output } from '@angular/core';
import { now, onDevice } from '@core/dates';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { SingleFlight } from '@core/util/single-flight';

/** Asks before a session that the other person declined or cancelled goes from the calendar. */
@Directive({ selector: '[appDeletePlannedSession]', host: { '(click)': 'onClick()' } })
export class DeletePlannedSessionDirective {
  private readonly dialogs = inject(SchedulingDialogsService);
  private readonly overlays = inject(OverlaysService);
  private readonly opening = new SingleFlight();

  readonly scheduledEvent = input.required<ScheduledEvent>();
  /** It was deleted. */
  readonly onActionCompletion = output<void>();

  protected onClick(): void {
    void this.opening.run(() => this.delete());
  }

  private async delete(): Promise<void> {
    const scheduledEvent = this.scheduledEvent();
    if (onDevice(scheduledEvent.startingAt) < now()) {
      await this.overlays.alert(notice("Can't delete planned session. Session is in the past."));
      return;
    }
    if (await this.dialogs.delete(scheduledEvent)) this.onActionCompletion.emit();
  }
}
