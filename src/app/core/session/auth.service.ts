import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject } from 'rxjs';
import { answered } from '../api/answered';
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
  set(key: keyof AuthUser['custom'], value: unknown): Promise<void> {
    return this.change(user => ({ ...user, custom: { ...user.custom, [key]: value } }));
  }

  /** Reads the stored session again. It writes nothing, so that it can't undo a sign-out. */
  loadCachedUser(): Promise<void> {
    return this.turns.take(async () => {
      await this.storage.ready();
      const [user, primaryUser] = await Promise.all([
        this.storage.get<AuthUser>('auth'),
        this.storage.get<AuthUser>('primaryAuth'),
      ]);
      if (this.currentUser && this.currentUser.custom.id !== user?.custom.id) this.endElsewhere();
      [this.currentUser, this.primaryUser] = [user, primaryUser];
      this.userAuthStatusSubject.next(this.isUserLoggedIn(true));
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
    this.number++;
    // Such as staff who closed the dialog for going on as another person: nobody may be served as them.
    if (this.currentUser) void this.forgetSession();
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
    const number = ++this.number;
    await this.forgetSession();
    if (number === this.number) await this.navController.navigateRoot('login');
  }

  async refreshToken(): Promise<void> {
    const number = this.number;
    try {
      if (!this.currentUser) throw new Error('Nobody is signed in');
      const { access_token } = this.currentUser.custom;
      const { token } = await this.inThisSession(
        answered(
          this.api.get<{ token?: string }>('/api/ionic_authentication/authentication_token', {
            params: { access_token },
          }),
        ),
      );
      if (!token) throw new Error('The renewal brought no token');
      const { exp } = decodeToken(token);
      await this.change(user => ({ ...user, exp, custom: { ...user.custom, authentication_token: token } }));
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
    const path = `/login_as/${encodeURIComponent(permalink)}.json`;
    const answer = await this.inThisSession(
      answered(this.api.get<{ token: string; primary_user_token: string }>(path, { auth: true, credentials: true })),
    );
    const [user, staff] = [decodeToken(answer.token), decodeToken(answer.primary_user_token)];
    this.number++;
    this.userAuthStatusSubject.next(false);
    await this.updateSavedUserFromToken(user, staff);
    await this.phone.updates.reload();
  }

  /** The back end's words about the e-mail that it sent. */
  async resetUnlockInstruction(email: string): Promise<string> {
    const { resendUnlockInstructions } = await this.api.gqlMutation(resendUnlockInstructionsDocument, { email });
    return resendUnlockInstructions?.response ?? '';
  }

  private forgetSession(): Promise<void> {
    return this.turns.take(async () => {
      try {
        await this.storage.ready();
        await this.storage.clear();
        await this.nativeHttp.clearCookies();
      } catch (failure) {
        console.error('The device could not be cleared:', failure); // which must not keep anybody signed in
      }
      this.currentUser = null;
      this.primaryUser = null;
      this.userAuthStatusSubject.next(false);
    });
  }

  /** In another tab of the browser somebody has signed out, or in: nothing of the last person stays in this one. */
  private endElsewhere(): void {
    this.number++;
    this.userAuthStatusSubject.next(false);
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
    this.userAuthStatusSubject.next(this.isUserLoggedIn(true));
  }
}

const asUser = (token: string | AuthUser) => (typeof token === 'string' ? decodeToken(token) : token);
