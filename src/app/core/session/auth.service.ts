import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject } from 'rxjs';
import { ApiService } from '../api/api.service';
import { RequestEndedError } from '../api/graphql-errors';
import { Phone } from '../device/phone';
import { StorageService } from '../storage/storage.service';
import { Turns } from '../util/turns';
import { type AuthUser, decodeToken } from './auth-user';
import { NativeHttpService } from './native-http.service';
import { resendUnlockInstructionsDocument } from './auth.generated';

/** An answer came that was asked for in a session that has ended since. Nobody is told: the next person may hold the phone. */
export class SessionEndedError extends RequestEndedError {
  constructor() {
    super('The session has ended');
  }
}

/** Owns the person's session; nothing else writes it. */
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
  /** Everything that reads or writes the two records runs one after the other. */
  private readonly turns = new Turns();

  constructor() {
    void this.loadCachedUser();
  }

  /** Rises at every sign-in and every sign-out: who waits for an answer can tell whether it is still wanted. */
  get sessionNumber(): number {
    return this.number;
  }

  /** The answer, unless the session ended while it was on its way; then it rejects. */
  async inThisSession<Answer>(answer: Promise<Answer>): Promise<Answer> {
    const asked = this.number;
    const [settled] = await Promise.allSettled([answer]);
    if (asked !== this.number) throw new SessionEndedError();
    if (settled.status === 'rejected') throw settled.reason;
    return settled.value;
  }

  /** Changes one claim of the current record. */
  async set(key: keyof AuthUser['custom'], value: unknown): Promise<void> {
    const user = this.currentUser;
    if (!user) return;
    await this.updateSavedUserFromToken({ ...user, custom: { ...user.custom, [key]: value } }, this.primaryUser);
  }

  /** Reads the stored session again. It writes nothing, so that it can't undo a sign-out. */
  loadCachedUser(): Promise<void> {
    return this.turns.take(async () => {
      await this.storage.ready();
      this.currentUser = await this.storage.get<AuthUser>('auth');
      this.primaryUser = await this.storage.get<AuthUser>('primaryAuth');
      this.userAuthStatusSubject.next(this.isUserLoggedIn(true));
      this.isInitialised.next(true);
    });
  }

  /** False when the back end accepts the sign-in but gives no token. */
  async login(credentials: { email: string; password: string }): Promise<boolean> {
    credentials.email = credentials.email.toLowerCase();
    const { email, password } = credentials;
    const answer = await this.api.post<{ token?: string }>('/api/ionic_authentication/sign_in.json', {
      email,
      password,
    });
    if (!answer) throw new RequestEndedError('The sign-in got no answer');
    if (!answer.token) return false;
    this.number++;
    await this.updateSavedUserFromToken(answer.token);
    return true;
  }

  updateSavedUserFromToken(token: string | AuthUser, primaryToken?: string | AuthUser | null): Promise<void> {
    const user = asUser(token);
    const primaryUser = primaryToken ? asUser(primaryToken) : null;
    const number = this.number;
    return this.turns.take(async () => {
      if (number !== this.number) return;
      await this.storage.set('auth', user);
      this.currentUser = user;
      if (primaryUser) await this.storage.set('primaryAuth', primaryUser);
      else await this.storage.remove('primaryAuth');
      this.primaryUser = primaryUser;
      await this.nativeHttp.clearCookies();
      this.userAuthStatusSubject.next(this.isUserLoggedIn(true));
    });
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
    const number = ++this.number;
    await this.turns.take(async () => {
      await this.storage.ready();
      await this.storage.clear();
      await this.nativeHttp.clearCookies();
      this.currentUser = null;
      this.primaryUser = null;
      this.userAuthStatusSubject.next(false);
    });
    if (number === this.number) await this.navController.navigateRoot('login');
  }

  async refreshToken(): Promise<void> {
    const number = this.number;
    try {
      const user = this.currentUser;
      if (!user) throw new Error('Nobody is signed in');
      const answer = await this.api.get<{ token?: string }>('/api/ionic_authentication/authentication_token', {
        params: { access_token: user.custom.access_token },
      });
      if (!answer?.token) throw new Error('The renewal brought no token');
      if (number !== this.number) throw new SessionEndedError();
      const renewed = {
        exp: decodeToken(answer.token).exp,
        custom: { ...user.custom, authentication_token: answer.token },
      };
      await this.updateSavedUserFromToken(renewed, this.primaryUser);
    } catch (failure) {
      if (number === this.number) await this.logout();
      throw failure;
    }
  }

  /** Loose: somebody's record is there. Strict: its token is also still valid by the device's clock. */
  isUserLoggedIn(strict = false): boolean {
    return strict ? (this.currentUser?.exp ?? 0) * 1000 > Date.now() : !!this.currentUser;
  }

  /** Staff only: go on as another person. The app starts again with both records. */
  async loginAs(permalink: string): Promise<void> {
    const answer = await this.inThisSession(
      this.api.get<{ token: string; primary_user_token: string }>(`/login_as/${encodeURIComponent(permalink)}.json`, {
        auth: true,
        credentials: true,
      }),
    );
    if (!answer) throw new RequestEndedError('The sign-in got no answer');
    this.number++;
    this.userAuthStatusSubject.next(false);
    await this.updateSavedUserFromToken(answer.token, answer.primary_user_token);
    await this.phone.updates.reload();
  }

  /** The back end's words about the e-mail that it sent. */
  async resetUnlockInstruction(email: string): Promise<string> {
    const { resendUnlockInstructions } = await this.api.gqlMutation(resendUnlockInstructionsDocument, { email });
    return resendUnlockInstructions?.response ?? '';
  }
}

const asUser = (token: string | AuthUser) => (typeof token === 'string' ? decodeToken(token) : token);
