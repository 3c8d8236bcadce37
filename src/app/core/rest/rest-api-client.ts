import type { HttpResponse } from '@angular/common/http';
import { inject } from '@angular/core';
import { environment } from '@env';
import { firstValueFrom, from, timeout } from 'rxjs';
import { answered } from '../api';
import { AppConfig } from '../config/app-config';
import { Phone } from '../device/phone';
import { AuthService } from '../session';
import type { ResourceState } from './resource-state';
import { StandardHttpService } from './standard-http.service';

/** A document as the REST resources answer it. Of each resource only the attributes count. */
export interface ResourceDocument<Attributes> {
  data: { attributes: Attributes };
}

/** The base of the clients that speak to the REST resources. */
export abstract class RestApiClient {
  protected readonly auth = inject(AuthService);
  private readonly phone = inject(Phone);
  private readonly standardHttp = inject(StandardHttpService);

  apiUrl(): string {
    return environment.apiUrl;
  }

  async read<Row>(state: ResourceState, id: string | number, params?: unknown): Promise<Row> {
    const url = `${this.apiUrl()}/${this.endpointFor(state)}/${encodeURIComponent(id)}`;
    return attributesOf(await this.apiCall<ResourceDocument<Row>>('GET', url, params));
  }

  endpointFor(state: ResourceState): string {
    const version = state.apiVersion ? `${state.apiVersion}/` : '';
    const account = state.acctScoped ? `${this.acctPrefix()}/` : '';
    return version + account + state.resourceRepresentation();
  }

  acctPrefix(): string {
    const type = this.auth.getUser()?.custom.account_type ?? 'Carer';
    const names: Record<string, string> = { Consumer: 'client', Carer: 'worker' };
    return `${(names[type] ?? type).toLowerCase()}s`;
  }

  async apiCall<Body>(
    method: string,
    url: string,
    params?: unknown,
    body?: unknown,
    extraHeaders?: Record<string, string>,
    serializer?: string,
  ): Promise<HttpResponse<Body>> {
    const headers = this.headers();
    if (extraHeaders) {
      Object.assign(headers, extraHeaders);
      if (serializer && this.phone.isNative) headers['Set-Serializer'] = serializer;
      if (!headers['Content-Type']) delete headers['Content-Type'];
    }
    const query = method === 'GET' ? this.formatData(params) : {};
    return answered(this.standardHttp.request<Body>(method, this.adjust_json_ext(url), headers, query, body));
  }

  /** For questions that don't fit into an address: they change nothing, and so fail as early as others. */
  protected ask<Body>(url: string, body: unknown): Promise<HttpResponse<Body>> {
    return firstValueFrom(
      from(this.apiCall<Body>('POST', url, undefined, body)).pipe(timeout(AppConfig.http.timeoutMs)),
    );
  }

  adjust_json_ext(url: string): string {
    return environment.isLocalHost ? url.replace(/\?|$/, '.json$&') : url;
  }

  headers(): Record<string, string> {
    return {
      Authorization: `Bearer ${this.auth.getUser()?.custom.authentication_token ?? ''}`,
      'X-API-KEY': environment.apiKey,
      'Content-Type': 'application/json',
      isWeb: 'false',
      ...environment.apiHeaders,
    };
  }

  /** What is empty is left out; false and 0 are not empty. */
  formatData(params: unknown): Record<string, string> {
    if (typeof params !== 'object' || params === null || Array.isArray(params)) return {};
    const given = Object.entries(params).filter(([, value]) => value !== null && value !== undefined && value !== '');
    return Object.fromEntries(
      given.map(([name, value]) => [name, typeof value === 'string' ? value : JSON.stringify(value)]),
    );
  }
}

export function attributesOf<Attributes>({ body }: HttpResponse<ResourceDocument<Attributes>>): Attributes {
  if (!body) throw new Error('The answer is empty');
  return body.data.attributes;
}
