import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { environment } from '@env';
import { catchError, defer, map, type Observable, switchMap, throwError, throwIfEmpty, timeout } from 'rxjs';
import { AccountService } from '../account/account.service';
import { describeFailure } from '../api';
import { AuthService } from '../session';
import type { FeatureFlagAttributes, FeatureFlags } from './feature-flag.store';

interface Answer {
  enabled_status: { feature_key: string; status: boolean }[];
}

const timeoutMs = 5000;

/** Asks the back end's flag proxy, which knows a person only by the attributes in the question. */
@Service()
export class FeatureFlagStoreDataService {
  private readonly http = inject(HttpClient);
  private readonly auth = inject(AuthService);
  private readonly accountService = inject(AccountService);

  get defaultAttributes(): FeatureFlagAttributes {
    const { user, uuid } = this.accountService;
    const { lastMobileLoginAt, lastWebLoginAt } = (this.auth.isUserLoggedIn() && user) || {};
    return {
      platform: lastWebLoginAt ? (lastMobileLoginAt ? 'mobile_and_web' : 'web') : 'mobile',
      source: 'mobile',
      environment: environment.environmentName,
      object: 'User',
      current_target: user?.accountType?.toLowerCase() ?? '',
      state: user?.state ?? '',
      uid: user?.uid || uuid,
      uuid,
    };
  }

  fetchFeatureFlags(keys: string[], attributes: FeatureFlagAttributes): Observable<FeatureFlags> {
    return defer(() => this.loadUser()).pipe(
      switchMap(() => this.ask(keys, { ...this.defaultAttributes, ...attributes })),
      map(({ enabled_status }) => {
        const statuses = new Map(enabled_status.map(({ feature_key, status }) => [feature_key, status]));
        return Object.fromEntries(keys.map(key => [key, statuses.get(key) ?? false]));
      }),
      catchError((failure: unknown) => {
        const place = 'Feature Flag: FeatureFlagStoreDataService.fetchFeatureFlags';
        console.error(place, describeFailure(failure), keys, attributes);
        return throwError(() => failure);
      }),
    );
  }

  private ask(keys: string[], attributes: FeatureFlagAttributes): Observable<Answer> {
    const url = `${environment.serviceUrl}/featureflagproxy/api/feature_flags/check_enabled`;
    return this.http.post<Answer>(url, { feature_flags: keys, attributes }).pipe(timeout(timeoutMs), throwIfEmpty());
  }

  private async loadUser(): Promise<void> {
    if (!this.auth.isUserLoggedIn() || (await this.accountService.accountDataReady())) return;
    console.error('The flags are asked for without the account, which could not be loaded.');
  }
}
