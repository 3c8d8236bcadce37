import { BaseNotification } from '@core/push/base-notification';

export class ScheduledEventNotification extends BaseNotification {
  private readonly session = this.placeOf('/plan-session/plan-session-detail', this.item['derived_unique_id']);

  override async process(): Promise<void> {
    if (!this.isOpen(this.session)) await this.showAlert();
  }

  async viewNotification(): Promise<void> {
    await this.goTo(this.session, { queryParams: this.generateQueryParams() });
  }

  /** A proposed time is what the person wants to see first. */
  generateQueryParams(): Record<string, string> | undefined {
    return this.pushData.payload.kind?.includes('reschedule_request') ? { rsvp: 'view_reschedule' } : undefined;
  }
}
