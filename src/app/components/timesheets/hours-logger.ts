import { Directive, inject } from '@angular/core';
import { environment } from '@env';
import type { NewTimesheetInput } from '@core/api/schema.generated';
import { BasePage } from '@core/overlays/base-page';
import { UtilityService } from '@core/overlays/utility.service';
import type { TimesheetDraft } from '@domains/timesheets/timesheet';
import { TimesheetsDialogsService } from '@domains/timesheets/timesheets-dialogs.service';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';

/** From where a worker logs new support hours: the tab, or a session that has taken place. */
@Directive()
export abstract class HoursLogger extends BasePage {
  protected readonly timesheetsService = inject(TimesheetsService);
  protected readonly dialogs = inject(TimesheetsDialogsService);
  private readonly utilityService = inject(UtilityService);

  protected async draft(attributes: NewTimesheetInput['attributes']): Promise<TimesheetDraft> {
    const draft = await this.timesheetsService.newTimesheet({ attributes });
    if (!draft) throw new Error('No support hours came back');
    return draft;
  }

  protected askForBankDetails(): Promise<void> {
    const address = `${environment.webAppUrl}/profile-building/bank-account`;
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
            await this.utilityService.openExternalLink(address);
          },
        },
      ],
    });
  }
}
