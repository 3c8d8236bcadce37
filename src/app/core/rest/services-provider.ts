import type { HttpResponse } from '@angular/common/http';
import { Service } from '@angular/core';
import { environment } from '@env';
import { catchError, defer, map, type Observable, of } from 'rxjs';
import type { DeviceInfo } from '../device/device-app.service';
import type { ResourceState } from './resource-state';
import { attributesOf, type ResourceDocument, RestApiClient } from './rest-api-client';

export interface AppVersion {
  latest_version: string;
  update_available: boolean;
  force_update: boolean;
  changes: string[];
}

export interface TimesheetCount {
  approved?: number;
  pending?: number;
}

export interface PasswordStrength {
  msg?: string;
  category?: string;
  percentage?: number;
}

export interface AwsCredentials {
  access_key_id?: string;
  secret_access_key?: string;
  session_token?: string;
  expiration?: string;
}

export interface MessageTemplate {
  template: string;
  link_text: string;
  link_url: string;
}

export interface BlockBody {
  incident_user: { reason: string; comment?: string };
}

/** The back end's addresses that belong to no resource of their own. Each operation is one request. */
@Service()
export class ServicesProvider extends RestApiClient {
  readonly jobFilters = {
    filterKey: <Key>(state: ResourceState, body: unknown): Promise<Key> =>
      this.question(this.pathOf(state, 'get_key'), body),
  };

  readonly invitations = {
    acceptInvite: (state: ResourceState, id: string): Promise<HttpResponse<unknown>> =>
      this.call('GET', this.pathOf(state, id, 'accept')),
    declineInvite: (state: ResourceState, id: string): Promise<HttpResponse<unknown>> =>
      this.call('GET', this.pathOf(state, id, 'decline')),
  };

  registerDevice(token: string, device: DeviceInfo): Promise<unknown> {
    return this.send('POST', `${this.innerPath()}/ionic_authentication/register_push_tokens`, { token, device });
  }

  latestAppVersion(version: string): Promise<AppVersion> {
    return this.question(`${this.innerPath()}/mobile/current_version`, { version });
  }

  resetPassword<Body>(email: string, method: string): Promise<Body> {
    const path = method === 'SMS' ? '/users/password_reset' : '/users/password';
    return this.send('POST', path, { user: { email } });
  }

  async getZelvoDigitalId<Attributes>(userId: string | number): Promise<{ attributes: Attributes }> {
    const path = `/profiles/search_digital/${encodeURIComponent(userId)}`;
    return (await this.send<ResourceDocument<Attributes>>('GET', path)).data;
  }

  async getUnblockUserReasons(userId: string | number): Promise<Record<string, string>> {
    const path = `${incidentsOf(userId)}/unblocks/new`;
    return attributesOf(await this.call<ResourceDocument<{ reason_options: Record<string, string> }>>('GET', path))
      .reason_options;
  }

  blockUser(userId: string | number, body: BlockBody): Promise<boolean> {
    return this.succeeds('POST', `${incidentsOf(userId)}/blocks`, body);
  }

  unblockUser(userId: string | number, body: BlockBody): Promise<boolean> {
    return this.succeeds('POST', `${incidentsOf(userId)}/unblocks`, body);
  }

  userMessageTemplate(): Promise<ResourceDocument<MessageTemplate>> {
    return this.send('GET', '/message_templates/by_name/COVID_19_PROTOCOL_TEMPLATE');
  }

  getTimesheetCount(): Observable<TimesheetCount> {
    return defer(() => this.send<TimesheetCount>('GET', '/api/v1/event_deliveries/count')).pipe(
      catchError(() => of({})),
    );
  }

  /** The path comes from the back end, and is called as it is. */
  backendGetCall(path: string): Promise<boolean> {
    return this.succeeds('GET', path);
  }

  /** Fails only when an answer came that can't be read. */
  checkPasswordStrength(password: string): Observable<PasswordStrength> {
    const path = '/api/v1/user/password_strength_check';
    return defer(() => this.question<ResourceDocument<PasswordStrength> | null>(path, { password })).pipe(
      catchError(() => of(null)),
      map(body => (body ? body.data.attributes : {})),
    );
  }

  async getAwsCredentials(): Promise<AwsCredentials | null> {
    try {
      return (await this.send<AwsCredentials | null>('GET', '/api/v1/aws_credentials')) ?? {};
    } catch {
      return null;
    }
  }

  private innerPath(): string {
    return environment.isLocalHost ? '/api' : '';
  }

  private pathOf(state: ResourceState, ...more: string[]): string {
    return ['', this.endpointFor(state), ...more.map(encodeURIComponent)].join('/');
  }

  private call<Body>(method: string, path: string, body?: unknown): Promise<HttpResponse<Body>> {
    return this.apiCall(method, this.apiUrl() + path, undefined, body);
  }

  private async send<Body>(method: string, path: string, body?: unknown): Promise<Body> {
    return (await this.call<Body>(method, path, body)).body as Body;
  }

  private async question<Body>(path: string, body: unknown): Promise<Body> {
    return (await this.ask<Body>(this.apiUrl() + path, body)).body as Body;
  }

  private async succeeds(method: string, path: string, body?: unknown): Promise<boolean> {
    return (await this.call(method, path, body)).status === 200;
  }
}

const incidentsOf = (userId: string | number) => `/api/v1/incidents/users/${encodeURIComponent(userId)}`;
