import { inject, Service, signal } from '@angular/core';
import {
  catchError,
  debounceTime,
  defaultIfEmpty,
  distinctUntilChanged,
  map,
  merge,
  type Observable,
  of,
  pipe,
  Subject,
  Subscription,
  tap,
} from 'rxjs';
import { ApiService } from '../api';
import type { UserAccountUpdateAttributes } from '../api/schema.generated';
import { LiveChannels } from '../live/live-channels';
import { ResourceState } from '../rest/resource-state';
import { ServicesProvider } from '../rest/services-provider';
import { AuthService } from '../session';
import { SingleFlight } from '../util/single-flight';
import { placeholderAges } from './ages';
import {
  carerAccountUpdateDocument,
  type CarerAccountUpdateMutation,
  phoneVerificationStatusDocument,
  userDeleteDocument,
  type UserDeleteMutation,
  userDeletionStatusDocument,
  type UserDeletionStatusQuery,
  viewedPostNewJobPromptDocument,
  viewPostNewJobPromptDocument,
} from './account.generated';
import { userDocument, type UserQuery } from './user.generated';

export type AccountUser = NonNullable<UserQuery['user']> & {
  /** Only on the device's copy. */
  smsVerified?: boolean;
};

type DeletionStatus = Partial<UserDeletionStatusQuery['userDeletionStatus']>;

const channel = 'AccountChannel';
const quietMs = 2000;
const anonymousIdKey = 'local_storage_user_uuid';

/**
 * Owns the signed-in person's record. Everybody reads the same one, and reads it anew after a change. It comes by GraphQL:
 * of a REST resource the service is only `retrieving`.
 */
@Service()
export class AccountService extends ResourceState {
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly liveChannels = inject(LiveChannels);
  private readonly servicesProvider = inject(ServicesProvider);

  private readonly record = signal<AccountUser | null>(null);
  private readonly records = new Subject<AccountUser | null>();
  /** After a sign-in several want the record at once. */
  private readonly reading = new SingleFlight<AccountUser>();
  private accountSubscription = Subscription.EMPTY;
  /** Forced loads can cross: an older answer never takes the place of a newer one. */
  private questions = 0;
  private answered = 0;

  /** The back end has said that the record has changed, and the new one is not here yet. */
  isOutdated = false;

  /** Each newly loaded record, and null at sign-out. Doesn't repeat the last one. */
  readonly user$ = this.records.asObservable();

  constructor() {
    super({ resource: 'settings' });
    this.auth.isUserLoggedIn$.pipe(distinctUntilChanged()).subscribe(isLoggedIn => {
      if (!isLoggedIn) {
        this.publish(null);
        return this.unsubscribeFromChannel();
      }
      this.subscribeToAccount();
      this.load();
    });
  }

  get user(): AccountUser | null {
    return this.record();
  }

  async update(attributes: UserAccountUpdateAttributes): Promise<CarerAccountUpdateMutation> {
    const variables = { UserAccountUpdateAttributes: attributes };
    const data = await this.whileRetrieving(this.api.gqlMutation(carerAccountUpdateDocument, variables));
    this.changeCopy(this.asRecord(attributes)); // whoever looks before the next load finds what was saved
    this.load(true);
    return data;
  }

  /** Tells this person apart from others, also while nobody is signed in. */
  get uuid(): string {
    const known = this.user?.uuid || localStorage.getItem(anonymousIdKey) || localStorage.getItem('optimizely_user_id');
    if (known) return known;
    const made = crypto.randomUUID();
    try {
      localStorage.setItem(anonymousIdKey, made);
    } catch {
      console.warn('This device keeps no anonymous id');
    }
    return made;
  }

  async account(force = false): Promise<AccountUser> {
    if (force) return this.read();
    return this.user ?? this.reading.run(() => this.read());
  }

  async accountDataReady(): Promise<boolean> {
    try {
      await this.account();
      return true;
    } catch {
      return false;
    }
  }

  resetPassword<Body>(email: string, type: string): Promise<Body> {
    return this.servicesProvider.resetPassword(email, type);
  }

  /** Who gives no believable age counts as a child, unless the sign-up told that it is an adult. */
  isAnyParticipantUnder18(): boolean {
    return !!this.user?.participants?.some(
      ({ age }) => age !== placeholderAges.adult && (!age || age < 18 || age > 150),
    );
  }

  unsubscribeFromChannel(): void {
    this.accountSubscription.unsubscribe();
  }

  /** Loads the record again when the back end says that it has changed, once for a burst of changes. */
  subscribeToAccount(): void {
    this.unsubscribeFromChannel();
    this.accountSubscription = this.subscribeToAccountChannel()
      .pipe(
        tap(() => (this.isOutdated = true)),
        debounceTime(quietMs),
      )
      .subscribe(() => this.load(true));
  }

  /** Each change to the record. There may have been some before the channel was joined, at the start and after a break. */
  subscribeToAccountChannel(): Observable<unknown> {
    const missedChanges = new Subject<void>();
    const messages = this.liveChannels.messages(channel, {}, () => missedChanges.next());
    return merge(missedChanges, messages);
  }

  async getPhoneVerificationStatus(): Promise<{ contactPhoneVerified: boolean | null } | null> {
    return (await this.api.gqlQuery(phoneVerificationStatusDocument, {})).user;
  }

  deleteUser(): Promise<UserDeleteMutation> {
    return this.api.gqlMutation(userDeleteDocument, { UserDeleteInput: {} });
  }

  /** Completes without a word when the person knows already why there is no answer, as after maintenance. */
  checkCanDeleteAccount(): Observable<DeletionStatus> {
    return this.api.gqlQuery$(userDeletionStatusDocument, {}).pipe(
      map(({ userDeletionStatus }) => userDeletionStatus),
      catchError<DeletionStatus, Observable<DeletionStatus>>(() => of({ canDelete: false })),
    );
  }

  getViewedPostNewJobPromptStatus(): Observable<boolean> {
    return this.api.gqlQuery$(viewedPostNewJobPromptDocument, {}).pipe(
      map(({ user }) => !!user!.viewedPostNewJobPrompt),
      orElse(true),
    );
  }

  updateViewedPostNewJobPromptStatus(): Observable<boolean> {
    return this.api.gqlMutation$(viewPostNewJobPromptDocument, {}).pipe(
      map(({ clientUpdate }) => !!clientUpdate!.user!.viewedPostNewJobPrompt),
      orElse(false),
    );
  }

  manuallyUpdatePhoneNumber(phone: string): void {
    this.changeCopy({ contactPhone: phone });
  }

  /** A client needs no other approval. */
  markContactPhoneVerified(): void {
    this.changeCopy({ smsVerified: true, contactPhoneVerified: true, approved: true });
  }

  setHasMaxedSmsVerificationRequests(): void {
    this.changeCopy({ hasMaxedSmsVerificationRequests: true });
  }

  /** Changes the device's copy of the record; the next load brings the back end's values back. */
  changeCopy(changes: Partial<AccountUser>): void {
    this.record.update(user => user && { ...user, ...changes });
  }

  /** For when nobody waits. A failure is in the log already, and the next who needs the record asks again. */
  private load(force = false): void {
    this.account(force).catch(() => {});
  }

  private async read(): Promise<AccountUser> {
    const question = ++this.questions;
    const { user } = await this.whileRetrieving(this.api.gqlQuery(userDocument, {}));
    if (question < this.answered) return this.user ?? user!;
    this.answered = question;
    this.publish(user);
    return user!;
  }

  private async whileRetrieving<Answer>(answer: Promise<Answer>): Promise<Answer> {
    this.retrieveStarted();
    try {
      return await answer;
    } finally {
      this.retrieveStopped();
    }
  }

  private asRecord({
    carerProfileAttributes,
    carers_in_area: carersInArea,
    password: _,
    passwordConfirmation: __,
    ...changes
  }: UserAccountUpdateAttributes): Partial<AccountUser> {
    return {
      ...(changes as Partial<AccountUser>),
      ...(carersInArea !== undefined && { carersInArea }),
      ...(carerProfileAttributes && { profile: { ...this.user?.profile, ...carerProfileAttributes } }),
    };
  }

  private publish(user: AccountUser | null): void {
    this.isOutdated = false;
    this.record.set(user);
    this.records.next(user);
  }
}

/** What a stream gives when it fails or ends without an answer. */
const orElse = <Value>(value: Value) =>
  pipe(
    catchError<Value, Observable<Value>>(() => of(value)),
    defaultIfEmpty(value),
  );
