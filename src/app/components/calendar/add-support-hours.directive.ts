import { Directive, inject, input, output } from '@angular/core';
import { environment } from '@env';
import { BasePage } from '@core/overlays/base-page';
import { UtilityService } from '@core/overlays/utility.service';
import type { ScheduledEvent } from '@core/scheduling/planned-session';
import { TimesheetsService } from '@core/timesheets/timesheets.service';
import { SingleFlight } from '@core/util/single-flight';

/** Turns a session that has taken place into support hours. */
@Directive({ selector: '[appAddSupportHours]', host: { '(click)': 'onClick()' } })
export class AddSupportHoursDirective extends BasePage {
  private readonly timesheetsService = inject(TimesheetsService);
  private readonly utility = inject(UtilityService);
  private readonly opening = new SingleFlight();

  readonly scheduleEventDetail = input.required<ScheduledEvent>();
  /** The hours were logged, or the person left the form. */
  readonly onActionCompletion = output<void>();

  constructor() {
    super('AddSupportHoursDirective');
  }

  protected onClick(): void {
    void this.opening.run(() => this.logHours());
  }

  private async logHours(): Promise<void> {
    const scheduleEventDetail = this.scheduleEventDetail();
    try {
      if (!(await this.overlays.busy('Loading...', () => this.timesheetsService.canCreate()))) {
        return await this.askForBankDetails();
      }
      const agreementId = scheduleEventDetail.scheduleType?.agreementId;
      if (!agreementId) {
        return await this.showErrorAlert('You need an accepted agreement before creating support hours');
      }
      const { startingAt, endingAt, derivedUniqueId } = scheduleEventDetail;
      const attributes = {
        agreementId,
        startTime: startingAt,
        endTime: endingAt,
        scheduledEventUniqueId: derivedUniqueId,
      };
      const [timesheet, { TimesheetsNewComponent }] = await this.overlays.busy('Loading...', () =>
        Promise.all([
          this.timesheetsService.newTimesheet({ attributes }),
          import('@pages/timesheets/new/timesheets-new.component'),
        ]),
      );
      if (!timesheet) throw new Error('No support hours came back');
      const modal = await this.overlays.modal({
        component: TimesheetsNewComponent,
        cssClass: 'fullpage-modal',
        componentProps: { timesheet, scheduleEventDetail },
      });
      await modal.closed;
      this.onActionCompletion.emit();
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Unable to create support hours. Please try again later.');
    }
  }

  private askForBankDetails(): Promise<void> {
    const open = () => this.utility.openExternalLink(`${environment.webAppUrl}/profile-building/bank-account`);
    return this.showConfirmationPopover({
      header: { text: 'Add your bank account details', icon: 'zv-credit-card-line' },
      description: [
        'To continue with support hours, you must provide your bank account details. Your bank account is needed to process payments from your client.',
      ],
      buttons: [
        { text: 'Back', type: 'outline', handler: () => this.overlays.closePopover() },
        {
          text: 'Add details',
          type: 'purple-500',
          handler: async () => {
            await this.overlays.closePopover();
            await open();
          },
        },
      ],
    });
  }
}
