import { HttpClient, type HttpResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { firstValueFrom, timeout } from 'rxjs';
import { AppConfig } from '../config/app-config';

/** Whoever is told too early that a change has failed makes it a second time. */
const changeMs = 60_000;

/** Sends one request and gives up on it after a while. Without an answer when maintenance or a lost session ended it. */
@Service()
export class StandardHttpService {
  private readonly http = inject(HttpClient);

  request<Body>(
    method: string,
    url: string,
    headers: Record<string, string>,
    params: Record<string, string> = {},
    body?: unknown,
  ): Promise<HttpResponse<Body> | undefined> {
    const answer = this.http.request<Body>(method, url, { headers, params, body, observe: 'response' });
    const patienceMs = method === 'GET' ? AppConfig.http.timeoutMs : changeMs;
    return firstValueFrom(answer.pipe(timeout(patienceMs)), { defaultValue: undefined });
  }
}
