import { EMPTY, lastValueFrom, merge, of, ReplaySubject, Subject, takeWhile, tap } from 'rxjs';
import { BrowserPhone, guessOs, guessType, noNativeHttp, noPhoneAnalytics, whenPageIs } from './browser-phone';
import {
  CameraRefusedError,
  type IncomingLink,
  type LiveUpdates,
  type NativeFailure,
  type NativeHttp,
  type Phone,
  type PhoneAnalytics,
  type PushMessage,
  type PushMessaging,
  toLink,
} from './phone';
import type { PhoneControls } from './phone-controls';

/**
 * The phone that tests play. It says to be an Android phone or an iPhone when the web view's storage holds "android"
 * or "ios" under "pretend-phone" at the start; "pretend-sdk" holds the number of an older Android interface.
 */
export class PretendPhone extends BrowserPhone {
  private readonly pretended = localStorage.getItem('pretend-phone') as 'android' | 'ios' | null;
  private readonly resumes = new Subject<void>();
  private readonly messages = new Subject<PushMessage>();
  /** Repeats the last one for an app that begins to listen only now. */
  private percents = new ReplaySubject<number>(1);
  private hasUpdate = false;

  override readonly isNative = !!this.pretended;
  override readonly os: Phone['os'] = this.pretended ?? guessOs();
  override readonly type: Phone['type'] = this.pretended ? 'mobile' : guessType();

  override readonly resume$ = merge(whenPageIs('visible'), this.resumes);
  /** Only what a test says: without a network the local back end still answers. */
  override readonly network$ = new Subject<boolean>();
  override readonly links$ = new Subject<IncomingLink>();

  readonly controls: PhoneControls = {
    resume: () => this.resumes.next(),
    network: isConnected => this.network$.next(isConnected),
    link: url => this.links$.next(toLink(url)),
    push: message => this.messages.next(message),
    offerUpdate: () => void (this.hasUpdate = true),
    progress: percent => this.percents.next(percent),
    failUpdate: () => this.percents.error(new Error('The signature of the bundle is wrong')),
    camera: 'assets/img/zelvo/logo.png',
    mayNotify: true,
    opened: [],
    events: [],
    requests: [],
  };

  override readonly http: NativeHttp = {
    ...noNativeHttp,
    send: async ({ method, url, headers, data, serializer, raw }) => {
      this.controls.requests.push({ method, url, serializer });
      const isForm = serializer === 'multipart';
      const body = method === 'get' ? undefined : isForm ? (data as FormData) : JSON.stringify(data);
      const answer = await fetch(url, {
        method: method.toUpperCase(),
        headers: isForm ? headers : { 'Content-Type': 'application/json', ...headers },
        body,
        cache: 'no-store',
      });
      const common = { status: answer.status, url: answer.url, headers: Object.fromEntries(answer.headers) };
      if (!answer.ok) throw { ...common, error: await answer.text() } satisfies NativeFailure;
      return { ...common, data: raw ? await answer.arrayBuffer() : await answer.text() };
    },
  };
  override readonly updates: LiveUpdates = {
    confirm: async () => {},
    configure: async () => {},
    isAvailable: async () => this.hasUpdate,
    getBuildId: async () => (this.isNative ? '2317' : null),
    download: progress => this.follow(progress),
    extract: async progress => {
      await this.follow(progress);
      this.hasUpdate = false;
    },
    reload: async () => location.replace('/'),
  };
  override readonly push: PushMessaging = {
    messages$: this.messages,
    apnsToken$: this.pretended === 'ios' ? of('pretend-apple-token') : EMPTY,
    getToken: async () => 'pretend-push-token',
    hasPermission: async () => this.controls.mayNotify,
    requestPermission: async () => true,
    unregister: async () => {},
  };
  override readonly analytics: PhoneAnalytics = {
    ...noPhoneAnalytics,
    logEvent: async (name, parameters) => void this.controls.events.push({ name, parameters }),
  };

  constructor() {
    super();
    window.phone = this.controls;
  }

  override async getAppVersion(): Promise<string> {
    return this.isNative ? '10.0.1' : '';
  }

  override async getSdkVersion(): Promise<number> {
    return Number(localStorage.getItem('pretend-sdk') ?? 34);
  }

  override async open(url: string): Promise<void> {
    this.controls.opened.push(url);
    if (!this.isNative) await super.open(url);
  }

  override async openSettings(page: string): Promise<void> {
    this.controls.opened.push(`settings: ${page}`);
  }

  override async takePhoto(): Promise<string> {
    const { camera } = this.controls;
    if (camera === 'refused') throw new CameraRefusedError();
    if (camera === 'closed') throw new Error('No picture was taken');
    return camera;
  }

  /** One step of the update, to its 100 % or its failure. */
  private async follow(progress: (percent: number) => void): Promise<void> {
    try {
      await lastValueFrom(
        this.percents.pipe(
          tap(progress),
          takeWhile(percent => percent < 100, true),
        ),
      );
    } finally {
      this.percents = new ReplaySubject(1);
    }
  }
}
