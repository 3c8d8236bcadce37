import { HttpClient, type HttpErrorResponse, HttpHeaders, HttpParams, type HttpResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { environment } from '@env';
import {
  catchError,
  defer,
  EMPTY,
  finalize,
  firstValueFrom,
  map,
  type Observable,
  of,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import { DeviceService } from '../device/device.service';
import { StorageService } from '../storage/storage.service';
import { isDeepEqual } from '../util/equality';
import {
  describeFailure,
  type GraphQlError,
  GraphQlErrorCode,
  type GraphQlFailure,
  hasGraphQlErrorCode,
} from './graphql-errors';
import { markLost } from './lost';

/** A GraphQL document as text, with the types of its answer and variables. */
export type GqlDocument<Data, Variables> = string & { readonly types?: (variables: Variables) => Data };

export interface RequestOptions {
  /** Send the signed-in person's token. */
  auth?: boolean;
  params?: Record<string, string | number | boolean>;
  /** Send the web view's cookies. */
  credentials?: boolean;
  /** Hand out the answer's bytes. */
  raw?: boolean;
}

export interface PostOptions extends RequestOptions {
  headers?: Record<string, string>;
}

/** What requests need of the signed-in person's record. */
interface StoredSession {
  custom: { authentication_token: string };
}

interface RememberedPost {
  key: unknown;
  result?: { ok?: boolean };
}

const identicalPostMs = 10_000;

/**
 * The road to the back end. Every call has a stream form, sent when somebody subscribes, and a promise form. A request
 * that maintenance or a lost session ended gives nothing: the stream completes, the promise resolves with undefined.
 */
@Service()
export class ApiService {
  private readonly http = inject(HttpClient);
  private readonly storage = inject(StorageService);
  private readonly staticHeaders = {
    'X-API-KEY': environment.apiKey,
    isWeb: 'false',
    deviceType: inject(DeviceService).getDeviceType(),
  };
  private lastPost?: RememberedPost;

  get$<Body>(path: string, options: RequestOptions = {}): Observable<Body> {
    return this.send<Body>('GET', path, undefined, options);
  }

  get<Body>(path: string, options?: RequestOptions): Promise<Body | undefined> {
    return firstOrNothing(this.get$<Body>(path, options));
  }

  delete$<Body>(path: string, options: RequestOptions = {}): Observable<Body> {
    return this.send<Body>('DELETE', path, undefined, options);
  }

  delete<Body>(path: string, options?: RequestOptions): Promise<Body | undefined> {
    return firstOrNothing(this.delete$<Body>(path, options));
  }

  put$<Body>(path: string, body: unknown, options: RequestOptions = {}): Observable<Body> {
    return this.send<Body>('PUT', path, body, options);
  }

  put<Body>(path: string, body: unknown, options?: RequestOptions): Promise<Body | undefined> {
    return firstOrNothing(this.put$<Body>(path, body, options));
  }

  patch$<Body>(path: string, body: unknown, options: RequestOptions = {}): Observable<Body> {
    return this.send<Body>('PATCH', path, body, options);
  }

  patch<Body>(path: string, body: unknown, options?: RequestOptions): Promise<Body | undefined> {
    return firstOrNothing(this.patch$<Body>(path, body, options));
  }

  post$<Body>(path: string, body: unknown, options: PostOptions = {}): Observable<Body> {
    return this.remembering(path, body, () => this.send<Body>('POST', path, body, options));
  }

  post<Body>(path: string, body: unknown, options?: PostOptions): Promise<Body | undefined> {
    return firstOrNothing(this.post$<Body>(path, body, options));
  }

  /** Like `post$`, with the whole response: its status tells, for one, a new account from a known one. */
  postForResponse$<Body>(path: string, body: unknown, options: PostOptions = {}): Observable<HttpResponse<Body>> {
    return this.remembering(path, body, () =>
      this.generateHeaders$(options.auth, options.headers).pipe(
        switchMap(headers =>
          this.http
            .post<Body>(environment.apiUrl + path, body, { ...requestSettings(options), headers, observe: 'response' })
            .pipe(markLost),
        ),
      ),
    );
  }

  postForResponse<Body>(path: string, body: unknown, options?: PostOptions): Promise<HttpResponse<Body> | undefined> {
    return firstOrNothing(this.postForResponse$<Body>(path, body, options));
  }

  /** Rejects with the list of errors; it is empty when the failure was none of GraphQL's. */
  async gqlQuery<Data, Variables>(document: GqlDocument<Data, Variables>, variables: Variables): Promise<Data> {
    try {
      return await this.gqlMutation(document, variables);
    } catch (failure) {
      const { graphQLErrors, ...rest } = failure as GraphQlFailure;
      throw Object.assign(graphQLErrors, rest);
    }
  }

  /** Rejects with a record whose `graphQLErrors` holds the list. */
  async gqlMutation<Data, Variables>(document: GqlDocument<Data, Variables>, variables: Variables): Promise<Data> {
    const data = await firstOrNothing(this.gql$(document, variables));
    if (data === undefined) throw { graphQLErrors: [], requestEnded: true } satisfies GraphQlFailure;
    return data;
  }

  gqlQuery$<Data, Variables>(document: GqlDocument<Data, Variables>, variables: Variables): Observable<Data> {
    return this.gql$(document, variables);
  }

  gqlMutation$<Data, Variables>(document: GqlDocument<Data, Variables>, variables: Variables): Observable<Data> {
    return this.gql$(document, variables);
  }

  generateHeaders$(withAuth = false, extra: Record<string, string> = {}): Observable<HttpHeaders> {
    const headers = new HttpHeaders({ ...this.staticHeaders, ...environment.apiHeaders, ...extra });
    return withAuth ? this.withSession$(headers) : of(headers);
  }

  private gql$<Data, Variables>(query: GqlDocument<Data, Variables>, variables: Variables): Observable<Data> {
    interface Answer {
      data?: Data;
      errors?: GraphQlError[];
    }
    const answerOf = ({ data, errors }: Answer, isSignedIn: boolean) => {
      if (!errors?.length) return data!;
      for (const { message } of errors) console.error('[GraphQL error]: Message: ' + message);
      const failure: GraphQlFailure = { graphQLErrors: errors };
      const isEnded = !isSignedIn && hasGraphQlErrorCode(failure, GraphQlErrorCode.AUTHENTICATION_ERROR);
      throw isEnded ? ({ ...failure, requestEnded: true } satisfies GraphQlFailure) : failure;
    };
    return defer(() => this.withSession$(new HttpHeaders(this.staticHeaders))).pipe(
      switchMap(headers =>
        this.http.post<Answer | null>(`${environment.apiUrl}/graphql`, { query, variables }, { headers }).pipe(
          markLost,
          map(answer => {
            if (!answer?.data && !answer?.errors?.length) throw new Error('The answer is none of GraphQL');
            return answer;
          }),
          catchError((failure: unknown) => {
            console.error('[Network error]: ' + describeFailure(failure));
            return throwError((): GraphQlFailure => ({ graphQLErrors: [], cause: failure }));
          }),
          map(answer => answerOf(answer, hasSession(headers))),
        ),
      ),
    );
  }

  private send<Body>(method: string, path: string, body: unknown, options: PostOptions): Observable<Body> {
    return defer(() => this.generateHeaders$(options.auth, options.headers)).pipe(
      switchMap(headers =>
        this.http.request<Body>(method, environment.apiUrl + path, { ...requestSettings(options), body, headers }).pipe(
          markLost,
          catchError(failure => (isForNobody(failure, options, headers) ? EMPTY : throwError(() => failure))),
        ),
      ),
    );
  }

  private withSession$(headers: HttpHeaders): Observable<HttpHeaders> {
    return defer(async () => {
      await this.storage.ready();
      const token = (await this.storage.get<StoredSession>('auth'))?.custom.authentication_token;
      return token ? headers.set('Authorization', `Bearer ${token}`) : headers;
    });
  }

  /** Answers a POST that equals the last one from memory, for a short while. Only the request that made an entry fills or clears it. */
  private remembering<Result>(path: string, body: unknown, send: () => Observable<Result>): Observable<Result> {
    return defer(() => {
      if (body instanceof FormData) return send();
      const key = { path, body: structuredClone(body) };
      if (this.lastPost?.result?.ok === true && isDeepEqual(this.lastPost.key, key)) {
        return of(this.lastPost.result as Result);
      }
      const entry: RememberedPost = (this.lastPost = { key });
      const forget = () => {
        if (this.lastPost === entry) this.lastPost = undefined;
      };
      return send().pipe(
        tap(result => void (entry.result = result as RememberedPost['result'])),
        catchError((failure: unknown) => {
          forget();
          console.error('POST failed: ' + describeFailure(failure));
          return throwError(() => failure);
        }),
        finalize(() => setTimeout(forget, identicalPostMs)),
      );
    });
  }
}

const hasSession = (headers: HttpHeaders) => headers.has('Authorization');

/** Refused because a page asked when its person had just signed out: there is nobody to tell. */
const isForNobody = ({ status }: HttpErrorResponse, { auth }: RequestOptions, headers: HttpHeaders) =>
  status === 401 && !!auth && !hasSession(headers);

function requestSettings({ params, credentials, raw }: RequestOptions) {
  return {
    params: new HttpParams({ fromObject: params ?? {} }),
    withCredentials: credentials ?? false,
    responseType: (raw ? 'arraybuffer' : 'json') as 'json',
  };
}

function firstOrNothing<Value>(stream: Observable<Value>): Promise<Value | undefined> {
  return firstValueFrom(stream, { defaultValue: undefined });
}
