import { Subject, take } from 'rxjs';
import { BrowserPhone, guessOs, guessType } from './browser-phone';
import type { IncomingLink, LiveUpdates, NativeHttp, Phone, PhoneAnalytics, PushMessage, PushMessaging } from './phone';

/** What a test, or a person at the console, can do to the phone: `window.phone`. */
export interface PhoneControls {
  resume(): void;
  network(isConnected: boolean): void;
  link(url: string): void;
  push(message: PushMessage): void;
  /** Lays out a live update; `progress` then moves its download, and after 100 its installation. */
  offerUpdate(): void;
  progress(percent: number): void;
  /** The outside addresses that the app opened, oldest first. */
  readonly opened: string[];
  /** What the app told the phone's analytics, oldest first. */
  readonly events: { name: string; parameters: unknown }[];
  /** What the native road sent, oldest first. */
  readonly requests: { method: string; url: string; serializer: string }[];
}

/**
 * The phone that tests play. It says to be an Android phone or an iPhone when the web view's storage holds "android"
 * or "ios" under "pretend-phone" at the start.
 */
export class PretendPhone extends BrowserPhone {
  private readonly pretended = localStorage.getItem('pretend-phone') as 'android' | 'ios' | null;
  private readonly percents = new Subject<number>();
  private hasUpdate = false;

  override readonly isNative = !!this.pretended;
  override readonly os: Phone['os'] = this.pretended ?? guessOs();
  override readonly type: Phone['type'] = this.pretended ? 'mobile' : guessType();

  override readonly resume$ = new Subject<void>();
  override readonly network$ = new Subject<boolean>();
  override readonly links$ = new Subject<IncomingLink>();
  private readonly messages$ = new Subject<PushMessage>();

  readonly controls: PhoneControls = {
    resume: () => this.resume$.next(),
    network: isConnected => this.network$.next(isConnected),
    link: url => this.links$.next({ url, host: new URL(url).host, path: new URL(url).pathname }),
    push: message => this.messages$.next(message),
    offerUpdate: () => void (this.hasUpdate = true),
    progress: percent => this.percents.next(percent),
    opened: [],
    events: [],
    requests: [],
  };

  override readonly http: NativeHttp = {
    setDataSerializer: () => {},
    setRequestTimeout: () => {},
    clearCookies: async () => {},
    send: async ({ method, url, headers, data, serializer }) => {
      this.controls.requests.push({ method, url, serializer });
      const isForm = serializer === 'multipart';
      const body = method === 'get' ? undefined : isForm ? (data as FormData) : JSON.stringify(data);
      const answer = await fetch(url, {
        method: method.toUpperCase(),
        headers: isForm ? headers : { 'Content-Type': 'application/json', ...headers },
        body,
      });
      const text = await answer.text();
      const common = { status: answer.status, url: answer.url, headers: Object.fromEntries(answer.headers) };
      if (!answer.ok) throw { ...common, error: text };
      return { ...common, data: text };
    },
  };
  override readonly updates: LiveUpdates = {
    configure: async () => {},
    isAvailable: async () => this.hasUpdate,
    download: progress => this.follow(progress),
    extract: progress => this.follow(progress),
    reload: async () => location.assign('/'),
  };
  override readonly push: PushMessaging = {
    messages$: this.messages$,
    apnsToken$: new Subject<string>().pipe(take(1)),
    getToken: async () => 'pretend-push-token',
    hasPermission: async () => true,
    requestPermission: async () => true,
    unregister: async () => {},
  };
  override readonly analytics: PhoneAnalytics = {
    setEnabled: async () => {},
    logEvent: async (name, parameters) => void this.controls.events.push({ name, parameters }),
    setScreenName: async () => {},
    setUserProperty: async () => {},
    setUserId: async () => {},
  };

  constructor() {
    super();
    Object.assign(window, { phone: this.controls });
  }

  override async getAppVersion(): Promise<string> {
    return this.isNative ? '10.0.1' : '';
  }

  override async getSdkVersion(): Promise<number> {
    return Number(localStorage.getItem('pretend-sdk') ?? 34);
  }

  override async open(url: string): Promise<void> {
    this.controls.opened.push(url);
  }

  private follow(progress: (percent: number) => void): Promise<void> {
    return new Promise(done => {
      const steps = this.percents.subscribe(percent => {
        progress(percent);
        if (percent < 100) return;
        steps.unsubscribe();
        this.hasUpdate = false;
        done();
      });
    });
  }
}
