import { inject, Service } from '@angular/core';
import { delay, merge, type Observable, Subject, Subscription, take, tap } from 'rxjs';
import { ApiService, bodyOf, type GqlDocument } from '@core/api';
import type { WorkerAttributes } from '@core/api/schema.generated';
import { type Joined, LiveChannels } from '@core/live/live-channels';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import {
  onboardingDocument,
  type OnboardingFragment,
  onboardingStatusDocument,
  type OnboardingStatusQuery,
  profilePhotoDocument,
  type ProfilePhotoFragment,
  updateOnboardingDetailsDocument,
  userVerifiedOrApprovedDocument,
  type UserVerifiedOrApprovedQuery,
} from './onboarding.generated';
import {
  updateOnboardingDetailsDocument as updateYourNameDocument,
  yourNameDocument,
  type YourNameFragment,
} from './your-name.generated';

export type { ProfilePhotoFragment as ProfilePhoto } from './onboarding.generated';
export type { YourNameFragment as YourName } from './your-name.generated';

/** The worker's set-up data, a part for each page that needs it. */
interface Details {
  onboarding: OnboardingFragment;
  yourName: YourNameFragment;
  profilePhoto: ProfilePhotoFragment;
}

type Read<Part> = GqlDocument<{ user: Part | null }, Record<string, never>>;
type Update<Part> = GqlDocument<{ workerUpdate: { user: Part | null } | null }, { workerAttributes: WorkerAttributes }>;

export type OnboardingStatus = NonNullable<
  NonNullable<NonNullable<OnboardingStatusQuery['user']>['profile']>['onboardingStatus']
>;

/** What the back end thinks of the photo. Each text is advice for the worker, as it is to be shown. */
export interface PhotoAnalysis {
  improvements?: Partial<Record<'faces' | 'sunglasses' | 'smile' | 'quality' | 'drawing', string | null>> | null;
}

const reads: { [Name in keyof Details]: Read<Details[Name]> } = {
  onboarding: onboardingDocument,
  yourName: yourNameDocument,
  profilePhoto: profilePhotoDocument,
};
const updates: { [Name in 'onboarding' | 'yourName']: Update<Details[Name]> } = {
  onboarding: updateOnboardingDetailsDocument,
  yourName: updateYourNameDocument,
};

const photoChannel = 'ProfilePhotoChannel';
/** The back end needs a moment to join the channel before it can be asked. */
const analysisDelayMs = 2000;

/** The server's side of a worker's first set-up. Failures are the callers' to show. */
@Service()
export class OnboardingService {
  private readonly api = inject(ApiService);
  private readonly liveChannels = inject(LiveChannels);
  private readonly analytics = inject(AnalyticsService);

  private readonly refreshes = new Subject<void>();
  private profilePhotoChannelSub = Subscription.EMPTY;

  /** The worker's set-up has moved on. */
  onRefreshData(): Observable<void> {
    return this.refreshes.asObservable();
  }

  refresh(): void {
    this.refreshes.next();
  }

  async checkUserVerifiedOrApproved(): Promise<UserVerifiedOrApprovedQuery['user']> {
    return (await this.api.gqlQuery(userVerifiedOrApprovedDocument, {})).user;
  }

  async getOnboardingDetails<Name extends keyof Details>(name: Name): Promise<Details[Name] | null> {
    const document: Read<Details[Name]> = reads[name];
    return (await this.api.gqlQuery(document, {})).user;
  }

  async updateOnboardingDetails<Name extends keyof typeof updates>(
    workerAttributes: WorkerAttributes,
    name: Name,
  ): Promise<Details[Name] | null | undefined> {
    const document: Update<Details[Name]> = updates[name];
    return (await this.api.gqlMutation(document, { workerAttributes })).workerUpdate?.user;
  }

  async getOnboardingStatus(): Promise<OnboardingStatus | null | undefined> {
    return (await this.api.gqlQuery(onboardingStatusDocument, {})).user?.profile?.onboardingStatus;
  }

  /** Marks the set-up as started, the first time that a worker comes to it. */
  async checkSetupStarted(): Promise<void> {
    const details = await this.getOnboardingDetails('onboarding');
    if (details?.profile?.setupStarted !== false) return;
    this.analytics.track('User Approval Started', { userType: 'SP' }, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    await this.updateOnboardingDetails({ profile: { setupStarted: true } }, 'onboarding');
  }

  /** The form holds the picture as `avatar` and the person's id as `user_id`. */
  updateProfilePhoto<Answer>(form: FormData): Promise<Answer> {
    return bodyOf(
      this.api.post<Answer>('/users/avatar', form, { auth: true, headers: { 'Set-Serializer': 'multipart' } }),
    );
  }

  updateProfilePhotoDetailsForSalesforce(body: object): Promise<unknown> {
    return bodyOf(this.api.patch('/api/v1/user', body, { auth: true }));
  }

  /** Asks for an analysis of the photo. `profilePhotoBroadcaster` brings what comes of it. */
  subscribeToProfilePhotoAnalysisChannel(): void {
    this.unsubscribeFromPhotoChannel();
    const joins = new Subject<Joined>();
    const questions = joins.pipe(
      take(1), // a line that broke joins again
      delay(analysisDelayMs),
      tap(({ perform }) => perform('analyse', { action: 'analyse' })),
    );
    const messages = this.liveChannels.messages(photoChannel, {}, joined => joins.next(joined));
    this.profilePhotoChannelSub = merge(questions, messages).subscribe();
  }

  unsubscribeFromPhotoChannel(): void {
    this.profilePhotoChannelSub.unsubscribe();
  }

  profilePhotoBroadcaster(): Observable<PhotoAnalysis> {
    return this.liveChannels.messages(photoChannel);
  }
}
