import { inject, Service } from '@angular/core';
import { distinctUntilChanged, filter, map, type MonoTypeOperatorFunction, type OperatorFunction, Subject } from 'rxjs';
import { AccountService } from '../../account/account.service';
import { describeFailure } from '../../api';
import { AuthService } from '../../session';
import type { ClickProperties, EventProperties } from './event-properties';
import { FirebaseAnalyticsService } from './firebase-analytics.service';
import { SegmentAnalyticsService } from './segment.service';
import { hasKeys, type IdentifiedUser, obfuscate, type Traits, traitsOf, userTypeOf } from './traits';

export type { ClickProperties, EventProperties } from './event-properties';

export enum AnalyticsServicesNameEnum {
  FIREBASE_ANALYTICS_SERVICE = 'firebase_analytics_service',
  SEGMENT_SERVICE = 'segment_service',
}

/** One thing that two people did: it is told of both. */
interface DoubleTrackProperties {
  current_target: EventProperties;
  other_user: EventProperties & { user_id?: string };
}

/** What screens report goes to both analytics services, or to the one that the caller names. */
@Service()
export class AnalyticsService {
  private readonly firebaseAnalyticsService = inject(FirebaseAnalyticsService);
  private readonly segmentAnalyticsService = inject(SegmentAnalyticsService);
  private readonly auth = inject(AuthService);
  private readonly accountService = inject(AccountService);
  private readonly identities = new Subject<Traits>();
  isInitialised = false;

  initialise(): void {
    if (this.isInitialised) return;
    this.isInitialised = true;
    this.segmentAnalyticsService.initialise();
    this.identities.pipe(this.obfuscateRequiredPII()).subscribe(traits => this.sendIdentify(traits));
    let wasLoggedIn = false;
    this.auth.isUserLoggedIn$.pipe(distinctUntilChanged()).subscribe(isLoggedIn => {
      const hasLeft = wasLoggedIn && !isLoggedIn;
      wasLoggedIn = isLoggedIn;
      if (!isLoggedIn) void this.segmentAnalyticsService.reset();
      // Each start begins signed out, before the stored session is read.
      if (hasLeft)
        this.firebaseAnalyticsService
          .reset()
          .catch(failure => console.error('The analytics keep the last person:', describeFailure(failure)));
    });
    this.accountService.user$.pipe(this.userModelFilter()).subscribe(traits => this.identify(traits));
  }

  clicked(properties: ClickProperties, target = AnalyticsServicesNameEnum.SEGMENT_SERVICE): void {
    this.track('Clicked', { ...properties }, target);
  }

  track(event: string, properties: EventProperties = {}, target?: AnalyticsServicesNameEnum): void {
    this.warnWhenEarly();
    void this.handleEventing(
      target,
      () => this.firebaseAnalyticsService.logClick(event, properties),
      () => this.segmentAnalyticsService.track(event, properties),
      'Unable to send track analytics event',
    );
  }

  doubleTrack(event: string, properties: DoubleTrackProperties): void {
    this.warnWhenEarly();
    for (const { properties: own, options } of this.buildDoubleTrackEvents(event, properties)) {
      void this.segmentAnalyticsService.track(event, own, options);
    }
  }

  buildDoubleTrackEvents(event: string, { current_target, other_user }: DoubleTrackProperties) {
    const member_type = current_target['initiated_by_user_type'] === 'client' ? 'worker' : 'client';
    return [
      { event, properties: current_target },
      { event, properties: { ...other_user, member_type }, options: { userId: other_user.user_id } },
    ];
  }

  page(name: string, properties: EventProperties = {}, target?: AnalyticsServicesNameEnum): void {
    this.warnWhenEarly();
    void this.handleEventing(
      target,
      () => this.firebaseAnalyticsService.logPageEvent(name),
      () => this.segmentAnalyticsService.page(name, { ...properties, object_type: 'Page', object_target: name }),
      'Unable to send page analytics event',
    );
  }

  /** Tells more about the signed-in person; without one there is nobody to tell about. */
  identify(traits: Traits = {}): void {
    if (this.auth.getUser()?.custom.user_uuid) this.identities.next(traits);
  }

  accountTypeMapper(lowerCaseAccountType: string): string {
    return userTypeOf(lowerCaseAccountType);
  }

  async handleEventing(
    target: AnalyticsServicesNameEnum | undefined,
    toFirebase: () => Promise<void>,
    toSegment: () => Promise<void>,
    failureText: string,
  ): Promise<void> {
    const { FIREBASE_ANALYTICS_SERVICE, SEGMENT_SERVICE } = AnalyticsServicesNameEnum;
    try {
      await Promise.all([
        target !== SEGMENT_SERVICE && toFirebase(),
        target !== FIREBASE_ANALYTICS_SERVICE && toSegment(),
      ]);
    } catch (error) {
      console.error(failureText, error);
    }
  }

  async sendIdentify(traits: Traits): Promise<void> {
    try {
      await this.segmentAnalyticsService.identify(traits);
    } catch (error) {
      console.error('Unable to send Segment "identify" event', error);
    }
  }

  userModelFilter(): OperatorFunction<IdentifiedUser | null, Traits> {
    return users =>
      users.pipe(
        filter(user => !!user),
        map(traitsOf),
        filter(hasKeys),
      );
  }

  obfuscateRequiredPII(): MonoTypeOperatorFunction<Traits> {
    return traits => traits.pipe(map(obfuscate), filter(hasKeys));
  }

  private warnWhenEarly(): void {
    if (!this.isInitialised) console.warn('Analytics Service is not initialised yet.');
  }
}
