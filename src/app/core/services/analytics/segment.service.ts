import { inject, Service } from '@angular/core';
import { environment } from '@env';
import type { Analytics } from '@segment/analytics-next';
import { AuthService } from '../../session';
import type { EventProperties } from './event-properties';
import { memberTypeOf } from './member-type';
import type { Traits } from './traits';

/** The events that name the member's type in another way than all others. */
const accountTypeEvents = ['login', 'application_complete'];

/** The road to Segment. What is sent before its client is there waits for it, in its order and with its session. */
@Service()
export class SegmentAnalyticsService {
  private readonly auth = inject(AuthService);
  private analytics?: Promise<Analytics | undefined>;

  initialise(): void {
    this.analytics ??= this.loadAnalyticsBrowser().catch(() => {
      console.warn('Initialisation of SegmentAnalyticsService failed.');
      return undefined;
    });
  }

  /** Forgets who the person is. */
  async reset(): Promise<void> {
    (await this.analytics)?.reset();
  }

  async track(event: string, properties: EventProperties = {}, options: { userId?: string } = {}): Promise<void> {
    const all = { ...this.createGlobalProperties(event), ...properties };
    await (await this.analytics)?.track(event, all, options);
  }

  async page(name: string, properties: EventProperties = {}): Promise<void> {
    const all = { ...this.createGlobalProperties(), ...properties };
    await (await this.analytics)?.page(name, all);
  }

  async identify(traits: Traits = {}): Promise<void> {
    const id = this.auth.getUser()?.custom.user_uuid;
    if (id) await (await this.analytics)?.identify(id, traits);
  }

  createGlobalProperties(event?: string): EventProperties {
    const user = this.auth.getUser()?.custom;
    if (!user) return {};
    const typeKey = event && accountTypeEvents.includes(event) ? 'account_type' : 'member_type';
    return {
      [typeKey]: memberTypeOf(user.account_type),
      user_id: user.user_uuid ?? null,
      email: user.email ?? null,
    };
  }

  private async loadAnalyticsBrowser(): Promise<Analytics> {
    const config = environment.segmentConfig;
    if (!config) throw new Error('This build has no analytics');
    const { AnalyticsBrowser } = await import('@segment/analytics-next');
    const [analytics] = await AnalyticsBrowser.load(
      { writeKey: config.writeKey, cdnURL: config.cdnUrl },
      {
        disableClientPersistence: true, // names, numbers and addresses would lie open in the web view's storage
        integrations: { 'Segment.io': { apiHost: config.apiHost, protocol: environment.scheme } },
      },
    );
    return analytics;
  }
}
