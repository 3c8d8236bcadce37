import { Directive, input, output } from '@angular/core';
import { HoursLogger } from '@components/timesheets/hours-logger';
import { notice } from '@core/overlays/plain-alerts';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { SingleFlight } from '@core/util/single-flight';

/** Turns a session that has taken place into support hours. */
@Directive({ selector: '[appAddSupportHours]', host: { '(click)': 'onClick()' } })
export class AddSupportHoursDirective extends HoursLogger {
  private readonly opening = new SingleFlight();

  readonly scheduleEventDetail = input.required<ScheduledEvent>();
  /** The hours were logged, or the person left the form. */
  readonly onActionCompletion = output<void>();

  protected onClick(): void {
    void this.opening.run(() => this.logHours());
  }

  private async logHours(): Promise<void> {
    const session = this.scheduleEventDetail();
    const { startingAt, endingAt, derivedUniqueId, scheduleType } = session;
    const agreementId = scheduleType?.agreementId;
    const attributes = {
      agreementId,
      startTime: startingAt,
      endTime: endingAt,
      scheduledEventUniqueId: derivedUniqueId,
    };
    try {
      const draft = await this.overlays.busy('Loading...', async () => {
        if (!(await this.timesheetsService.canCreate())) return 'bank details missing';
        return agreementId ? this.draft(attributes) : 'agreement missing';
      });
      if (draft === 'bank details missing') return await this.askForBankDetails();
      if (draft === 'agreement missing') {
        await this.overlays.alert(notice('Error', 'You need an accepted agreement before creating support hours'));
        return;
      }
      await this.dialogs.logHours(draft, session);
      this.onActionCompletion.emit();
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Unable to create support hours. Please try again later.');
    }
  }
}
