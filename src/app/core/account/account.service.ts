import { inject, Service } from '@angular/core';
import { Subject } from 'rxjs';
import { ApiService } from '../api';
import { AuthService } from '../session';
import { userDocument, type UserQuery } from './user.generated';

export type AccountUser = NonNullable<UserQuery['user']>;

/** Owns the signed-in person's record. */
@Service()
export class AccountService {
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly records = new Subject<AccountUser | null>();

  readonly user$ = this.records.asObservable();
  user: AccountUser | null = null;

  constructor() {
    this.auth.isUserLoggedIn$.subscribe(isLoggedIn => {
      if (!isLoggedIn) this.publish(null);
    });
  }

  async account(force = false): Promise<AccountUser> {
    if (this.user && !force) return this.user;
    const { user } = await this.auth.inThisSession(this.api.gqlQuery(userDocument, {}));
    this.publish(user as AccountUser);
    return user as AccountUser;
  }

  private publish(user: AccountUser | null): void {
    this.user = user;
    this.records.next(user);
  }
}
