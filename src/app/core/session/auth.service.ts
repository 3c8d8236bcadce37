import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject, firstValueFrom, map, race, Subject } from 'rxjs';
import { answered } from '../api/answered';
import { ApiService } from '../api/api.service';
import { RequestEndedError } from '../api/graphql-errors';
import { Phone } from '../device/phone';
import { StorageService } from '../storage/storage.service';
import { SingleFlight } from '../util/single-flight';
import { Turns } from '../util/turns';
import { type AuthUser, decodeToken } from './auth-user';
import { NativeHttpService } from './native-http.service';
import { dropLuggage } from './reload-luggage';
import { resendUnlockInstructionsDocument } from './auth.generated';

/** The session ended before the work for it. Nobody is told: the next person may hold the phone. */
export class SessionEndedError extends RequestEndedError {
  constructor() {
    super('The session has ended');
  }
}

/**
 * Owns the person's session; nothing else writes it. It ends when the person signs out, or when the back end refuses to
 * renew its token; neither a token that has run out nor a bad line ends it.
 */
@Service()
export class AuthService {
  private readonly api = inject(ApiService);
  private readonly storage = inject(StorageService);
  private readonly nativeHttp = inject(NativeHttpService);
  private readonly navController = inject(NavController);
  private readonly phone = inject(Phone);

  /** Open to the app-wide services that follow the session. */
  readonly userAuthStatusSubject = new BehaviorSubject(false);
  readonly isUserLoggedIn$ = this.userAuthStatusSubject.asObservable();
  private readonly isInitialised = new BehaviorSubject(false);
  readonly isInitialised$ = this.isInitialised.asObservable();

  private currentUser: AuthUser | null = null;
  private primaryUser: AuthUser | null = null;
  private number = 0;
  private readonly endings = new Subject<void>();
  /** What is still under way for the person is of no use any more. */
  readonly sessionEnded$ = this.endings.asObservable();
  private readonly checking = new SingleFlight();
  private readonly renewing = new SingleFlight();
  /** Everything that reads or writes the two records runs one after the other. */
  private readonly turns = new Turns();

  constructor() {
    void this.loadCachedUser();
  }

  /** Rises at every sign-out, and when somebody else signs in. */
  get sessionNumber(): number {
    return this.number;
  }

  /**
   * The answer, unless the session ends first: then it rejects at once. What the back end answers needs no such care, as
   * requests end with their session.
   */
  inThisSession<Answer>(answer: Promise<Answer>): Promise<Answer> {
    const ended = this.endings.pipe(
      map((): never => {
        throw new SessionEndedError();
      }),
    );
    return firstValueFrom(race(answer, ended));
  }

  /** For a request that is about to leave. Empty when nobody is signed in. */
  async getValidToken(): Promise<string> {
    // In another tab somebody else may have signed in: nothing may be done in their name.
    if (this.currentUser || !this.isInitialised.value) await this.checking.run(() => this.loadCachedUser());
    if (this.currentUser && !this.isUserLoggedIn(true)) await this.refreshToken();
    return this.currentUser?.custom.authentication_token ?? '';
  }

  /** Changes one claim of the current record. */
  set(key: keyof AuthUser['custom'], value: unknown): Promise<void> {
    return this.change(user => ({ ...user, custom: { ...user.custom, [key]: value } }));
  }

  /** Reads the stored session again. It writes nothing, so that it can't undo a sign-out. */
  loadCachedUser(): Promise<void> {
    const { number } = this;
    return this.turns.take(async () => {
      await this.storage.ready();
      const [user, primaryUser] = await Promise.all([
        this.storage.get<AuthUser>('auth'),
        this.storage.get<AuthUser>('primaryAuth'),
      ]);
      if (number === this.number) this.takeOver(user, primaryUser);
      this.isInitialised.next(true);
    });
  }

  /** False when the back end accepts the sign-in but gives no token. */
  async login(credentials: { email: string; password: string }): Promise<boolean> {
    credentials.email = credentials.email.toLowerCase();
    const { email, password } = credentials;
    const { token } = await answered(
      this.api.post<{ token?: string }>('/api/ionic_authentication/sign_in.json', { email, password }),
    );
    if (!token) return false;
    const user = decodeToken(token);
    // Such as staff who closed the dialog for going on as another person: nobody may be served as them.
    if (this.primaryUser || this.currentUser?.custom.id !== user.custom.id) {
      this.endSession();
      void this.clearDevice();
    }
    await this.updateSavedUserFromToken(user);
    return true;
  }

  updateSavedUserFromToken(token: string | AuthUser, primaryToken?: string | AuthUser | null): Promise<void> {
    const user = asUser(token);
    const primaryUser = primaryToken ? asUser(primaryToken) : null;
    return this.takeTurn(() => this.save(user, primaryUser));
  }

  userIs(type: string, primary = false): boolean {
    return this.getUser(primary)?.custom.account_type.toLowerCase() === type.toLowerCase();
  }

  getUserType(): string {
    return this.currentUser?.custom.account_type.toLowerCase() ?? '';
  }

  getUser(primary = false): AuthUser | null {
    return primary ? this.primaryUser : this.currentUser;
  }

  async logout(): Promise<void> {
    this.endSession();
    const { number } = this;
    await this.clearDevice();
    if (number === this.number) await this.navController.navigateRoot('login');
  }

  /** Rejects with the failure. When it is a refusal, the session has ended. */
  refreshToken(): Promise<void> {
    return this.renewing.run(async () => {
      try {
        await this.renewToken();
      } catch (failure) {
        if (isRefusal(failure)) {
          console.log('Session expired. Please login to continue.');
          await this.logout();
        }
        throw failure;
      }
    });
  }

  /** Loose: somebody's record is there. Strict: its token is also still valid by the device's clock. */
  isUserLoggedIn(strict = false): boolean {
    return strict ? (this.currentUser?.exp ?? 0) * 1000 > Date.now() : !!this.currentUser;
  }

  /** Staff only: go on as another person. The app starts again with both records. */
  async loginAs(permalink: string): Promise<void> {
    const path = `/login_as/${encodeURIComponent(permalink)}.json`;
    const answer = await answered(
      this.api.get<{ token: string; primary_user_token: string }>(path, { auth: true, credentials: true }),
    );
    const [user, staff] = [decodeToken(answer.token), decodeToken(answer.primary_user_token)];
    this.endSession();
    await this.updateSavedUserFromToken(user, staff);
    await this.phone.updates.reload();
  }

  /** The back end's words about the e-mail that it sent. */
  async resetUnlockInstruction(email: string): Promise<string> {
    const { resendUnlockInstructions } = await this.api.gqlMutation(resendUnlockInstructionsDocument, { email });
    return resendUnlockInstructions?.response ?? '';
  }

  private async renewToken(): Promise<void> {
    if (!this.currentUser) throw new SessionEndedError();
    const { access_token } = this.currentUser.custom;
    const answer = await this.inThisSession(
      answered(
        this.api.get<{ token?: string }>('/api/ionic_authentication/authentication_token', {
          params: { access_token },
        }),
      ),
    );
    if (!isFromBackEnd(answer)) throw new Error('Something else answered for the back end');
    const { token } = answer;
    if (!token) throw new RenewalRefusedError();
    const { exp } = decodeToken(token);
    await this.change(user => ({ ...user, exp, custom: { ...user.custom, authentication_token: token } }));
  }

  /** From now on nobody is signed in. */
  private endSession(): void {
    this.number++;
    dropLuggage();
    if (!this.currentUser) return;
    this.currentUser = null;
    this.primaryUser = null;
    this.endings.next();
    this.userAuthStatusSubject.next(false);
  }

  private clearDevice(): Promise<void> {
    return this.turns.take(async () => {
      try {
        await this.storage.ready();
        await this.storage.clear();
        await this.nativeHttp.clearCookies();
        await this.phone.forgetFiles();
      } catch (failure) {
        console.error('The device could not be cleared:', failure); // which must not keep anybody signed in
      }
    });
  }

  /**
   * The stored session becomes the one in memory. Where it is another person's, they signed in, or out, in another tab:
   * this one starts again, so that no page of the last person stays.
   */
  private takeOver(user: AuthUser | null, primaryUser: AuthUser | null): void {
    if (this.currentUser && this.currentUser.custom.id !== user?.custom.id) {
      this.endSession();
      void this.phone.updates.reload();
    }
    this.currentUser = user;
    this.primaryUser = primaryUser;
    this.tellSignIn();
  }

  private tellSignIn(): void {
    if (this.currentUser && !this.userAuthStatusSubject.value) this.userAuthStatusSubject.next(true);
  }

  /** Work on the records of this session. When the session has ended before its turn comes, it rejects. */
  private takeTurn(work: () => Promise<void>): Promise<void> {
    const number = this.number;
    return this.turns.take(async () => {
      if (number !== this.number) throw new SessionEndedError();
      await work();
    });
  }

  /** Changes the current record as it is when the turn comes; without one there is nothing to change. */
  private change(change: (user: AuthUser) => AuthUser): Promise<void> {
    return this.takeTurn(async () => {
      if (this.currentUser) await this.save(change(this.currentUser), this.primaryUser);
    });
  }

  private async save(user: AuthUser, primaryUser: AuthUser | null): Promise<void> {
    await this.storage.set('auth', user);
    this.currentUser = user;
    if (primaryUser) await this.storage.set('primaryAuth', primaryUser);
    else await this.storage.remove('primaryAuth');
    this.primaryUser = primaryUser;
    await this.nativeHttp.clearCookies();
    this.tellSignIn();
  }
}

class RenewalRefusedError extends Error {}

/** It speaks in records. What stands between sends a page or nothing, which the phone's own road holds under `response`. */
const isFromBackEnd = (body: unknown) => typeof body === 'object' && body !== null && !('response' in body);

/** A bad line, a broken back end and a gate before it say nothing about the session. */
function isRefusal(failure: unknown): boolean {
  if (failure instanceof RenewalRefusedError) return true;
  const { status = 0, error } = failure as { status?: number; error?: unknown };
  return status >= 400 && status < 500 && ![408, 429].includes(status) && isFromBackEnd(error);
}

const asUser = (token: string | AuthUser) => (typeof token === 'string' ? decodeToken(token) : token);
