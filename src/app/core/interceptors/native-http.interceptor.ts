import {
  HttpErrorResponse,
  HttpHeaders,
  type HttpInterceptorFn,
  type HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { inject } from '@angular/core';
import { from } from 'rxjs';
import { type NativeAnswer, type NativeFailure, Phone } from '../device/phone';

const timeoutS = 60;

/**
 * On the phone, requests take the phone's own road instead of the web view's. A browser that keeps answers lets a request
 * wait for an earlier one with the same address.
 */
export const nativeHttpInterceptor: HttpInterceptorFn = (request, next) => {
  const phone = inject(Phone);
  return phone.isNative ? from(sendNatively(phone, request)) : next(request.clone({ cache: 'no-store' }));
};

async function sendNatively(phone: Phone, request: HttpRequest<unknown>): Promise<HttpResponse<unknown>> {
  const headers = Object.fromEntries(request.headers.keys().map(name => [name, request.headers.get(name) ?? '']));
  const serializer = request.headers.get('Set-Serializer') ?? 'json';
  for (const name of Object.keys(headers)) if (name.toLowerCase() === 'set-serializer') delete headers[name];
  const raw = request.responseType === 'arraybuffer';
  await phone.ready();
  phone.http.setRequestTimeout(timeoutS);
  try {
    const answer = await phone.http.send({
      method: request.method.toLowerCase(),
      url: request.urlWithParams,
      headers,
      data: request.body ?? {},
      serializer,
      raw,
    });
    return new HttpResponse({ ...settingsOf(answer), body: raw ? answer.data : parse(answer.data) });
  } catch (failure) {
    const { status, error, message } = failure as Partial<NativeFailure>;
    if (status === undefined) throw failure;
    const response = new HttpErrorResponse({ ...settingsOf(failure as NativeFailure), error: parse(error) });
    throw message ? Object.assign(response, { message }) : response;
  }
}

const settingsOf = ({ status, headers, url }: NativeAnswer | NativeFailure) => ({
  status,
  url,
  headers: new HttpHeaders(headers),
});

/** A text that is not JSON is held under `response`, in answers and failures alike. */
function parse(text: unknown): unknown {
  if (typeof text !== 'string') return text ?? null;
  try {
    return JSON.parse(text);
  } catch {
    return { response: text };
  }
}
