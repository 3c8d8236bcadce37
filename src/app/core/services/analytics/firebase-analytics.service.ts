import { inject, Service } from '@angular/core';
import { Phone } from '../../device/phone';
import { AuthService } from '../../session';
import type { EventProperties } from './event-properties';
import { memberTypeOf } from './member-type';

/** All that events say of a person. */
const userProperties = [
  'location',
  'member_type',
  'user_hours',
  'user_location',
  'user_ndis',
  'user_support_type',
] as const;
type UserProperties = { [Name in (typeof userProperties)[number]]?: unknown };

/** The road to the phone's own analytics; a plain browser has none, and then nothing happens. */
@Service()
export class FirebaseAnalyticsService {
  private readonly auth = inject(AuthService);
  private readonly analytics = inject(Phone).analytics;

  constructor() {
    void this.analytics.setEnabled(true);
  }

  async logEvent(name: string, parameters: EventProperties): Promise<void> {
    if (/\s/.test(name)) console.error("invalid event name - event name can't have spaces");
    await this.analytics.logEvent(name, { ...parameters });
  }

  async logClick(event: string, properties: EventProperties): Promise<void> {
    await Promise.all([this.setUserProperties(properties, event), this.logEvent(event, properties)]);
  }

  async logPageEvent(title: string): Promise<void> {
    const parameters = { event_label: title, page_title: title, screen_view: title };
    await Promise.all([this.logEvent('page_view', parameters), this.analytics.setScreenName(title)]);
  }

  async logScreenEvent(screenName: string): Promise<void> {
    await this.logEvent('screen_view', { screen_name: screenName });
  }

  /** Some events say something lasting about the person. */
  async setUserProperties(properties: EventProperties, event: string): Promise<void> {
    const { application_type: type, location, hours } = properties;
    if (event === 'application_progress' && type === 'worker' && properties['application_step'] === 2) {
      await this.setAll({ user_location: location, user_hours: hours });
    }
    if (event === 'application_complete') {
      await this.setAll({
        location,
        member_type: type,
        ...(type === 'client' && {
          user_ndis: properties['ndis_funding'],
          user_support_type: properties['support_type'],
        }),
        ...(type === 'worker' && { user_hours: hours }),
      });
    }
    if (event === 'login') {
      const { application_type: member_type, user_id } = this.getCurrentUserProperties();
      await Promise.all([this.setAll({ member_type }), user_id && this.analytics.setUserId(user_id)]);
    }
  }

  /** Forgets who the person is. */
  async reset(): Promise<void> {
    await Promise.all([
      this.analytics.setUserId(null),
      ...userProperties.map(name => this.analytics.setUserProperty(name, null)),
    ]);
  }

  getCurrentUserProperties(): { application_type?: string; user_id?: string } {
    const user = this.auth.getUser()?.custom;
    return user ? { application_type: memberTypeOf(user.account_type), user_id: user.user_uid } : {};
  }

  private async setAll(properties: UserProperties): Promise<void> {
    const known = Object.entries(properties).filter(([, value]) => value !== undefined && value !== null);
    await Promise.all(known.map(([name, value]) => this.analytics.setUserProperty(name, String(value))));
  }
}
