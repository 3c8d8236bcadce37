import { Component, computed, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { AccountBasePage } from '@components/accounts/account-base.page';
import type { AccountUser } from '@core/account/account.service';
import { AvailabilityService } from '@domains/availability/availability.service';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { ShownRecord } from '@core/lists/shown-record';
import { AuthService } from '@core/session';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { BannerComponent } from '@shared/banner/banner.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { JobFilterAlertListComponent } from './job-filter-alert-list.component';

interface EmailAlert {
  /** The attribute that is sent. */
  name: string;
  /** Begins and ends the label. */
  lead: string;
  topic: string;
  isOn: (user: AccountUser) => boolean | null;
}

const about = (topic: string, name: string, isOn: EmailAlert['isOn']): EmailAlert => ({
  name,
  lead: 'I would like to receive emails about',
  topic: `${topic}.`,
  isOn,
});
const agreements = about('agreements', 'receiveAgreementsEmails', user => user.receiveAgreementsEmails);
const postedJobs = about('posted jobs', 'jobsInArea', user => user.jobsInArea);
const messages = about('messages', 'receiveMessagesEmails', user => user.receiveMessagesEmails);
const supportHours = about('support hours', 'receiveEventDeliveriesEmails', user => user.receiveEventDeliveriesEmails);
const newWorkers = about('new support workers', 'carers_in_area', user => user.carersInArea);
const sessionReminders: EmailAlert = {
  name: 'receivePlannedSessionReminderEmails',
  lead: 'I would like to receive',
  topic: 'planned session reminder emails.',
  isOn: user => user.receivePlannedSessionReminderEmails,
};
const reminderFlag = FeatureFlagKey.NETWORKERS_NOTIFICATION_REMINDERS_MANAGEMENT_FOR_PLANNED_SESSIONS;

/** What people hear about by e-mail, and the job alerts of workers. */
@Component({
  selector: 'app-alerts',
  imports: [
    BannerComponent,
    HeadingComponent,
    IonCheckbox,
    JobFilterAlertListComponent,
    ReactiveFormsModule,
    StepFrame,
  ],
  templateUrl: './alerts.page.html',
  styleUrl: './alerts.page.scss',
})
export class AlertsPage extends AccountBasePage {
  private readonly availabilityService = inject(AvailabilityService);
  private readonly featureFlagFacade = inject(FeatureFlagFacade);

  readonly form = new FormGroup<Record<string, FormControl<boolean>>>({});
  protected readonly isWorker = inject(AuthService).userIs('carer');
  protected readonly emailAlerts = signal<EmailAlert[]>([]);
  private readonly jobOpportunities = new ShownRecord(
    async () => !!(await this.availabilityService.getWorkerAvailabilityToggleStatus('availableForJobOpportunities')),
    { words: 'An error occurred.' },
  );
  protected readonly jobAlertsAvailabilityStatus = computed(() => this.jobOpportunities.value() ?? true);

  constructor() {
    super('alerts', 'Account');
    this.loadAccountData();
    void this.loadEmailAlerts();
    if (this.isWorker) void this.jobOpportunities.load();
  }

  private async loadEmailAlerts(): Promise<void> {
    const flags = await this.featureFlagFacade.isFeatureEnabled([reminderFlag]);
    const entries = this.isWorker
      ? [agreements, postedJobs, messages, supportHours]
      : [agreements, messages, supportHours, newWorkers];
    if (flags[reminderFlag]) entries.push(sessionReminders);
    for (const { name, isOn } of entries) {
      this.form.addControl(name, new FormControl(!!(this.user && isOn(this.user)), { nonNullable: true }));
    }
    this.emailAlerts.set(entries);
  }
}
