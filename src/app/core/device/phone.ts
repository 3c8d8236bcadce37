import type { Observable } from 'rxjs';
import { parseUrl } from '../util/parse-url';

export interface DeviceRecord {
  model: string;
  platform: string;
  uuid: string;
  version: string;
  manufacturer: string;
  serial: string;
}

export interface NativeRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  data: unknown;
  serializer?: string;
  /** Whether the answer is wanted as bytes. */
  raw?: boolean;
}

export interface NativeAnswer {
  status: number;
  headers: Record<string, string>;
  url: string;
  /** The answer's text, or what it holds where the phone has parsed it already; an ArrayBuffer where bytes are wanted. */
  data: unknown;
}

/** What a failed native request is rejected with, when an answer came at all. */
export interface NativeFailure {
  status: number;
  headers: Record<string, string>;
  url: string;
  /** The answer's body, as in `data` of an answer. */
  error: unknown;
  message?: string;
}

export interface NativeHttp {
  setDataSerializer(serializer: string): void;
  setRequestTimeout(seconds: number): void;
  clearCookies(): Promise<void>;
  send(request: NativeRequest): Promise<NativeAnswer>;
}

/** A link that opened the app from outside. */
export interface IncomingLink {
  host: string;
  url: string;
  path: string;
}

export function toLink(url: string): IncomingLink {
  const { host = '', pathname = '' } = parseUrl(url) ?? {};
  return { url, host, path: pathname };
}

export interface LiveUpdates {
  /** This bundle runs. A shell that doesn't soon hear so goes back to the bundle before. */
  confirm(): Promise<void>;
  configure(channel: string): Promise<void>;
  isAvailable(): Promise<boolean>;
  /** The build that runs; null when it is the one that came with the app. */
  getBuildId(): Promise<string | null>;
  download(progress: (percent: number) => void): Promise<void>;
  extract(progress: (percent: number) => void): Promise<void>;
  /** Starts the app again from its first page, with the newest bundle. */
  reload(): Promise<void>;
}

/** A push message as the phone delivers it. */
export interface PushMessage {
  notId?: string | number;
  payload?: string;
  title?: string;
  body?: string;
  aps?: { alert?: { title?: string; body?: string } };
  sendbird?: unknown;
}

export interface PushMessaging {
  readonly messages$: Observable<PushMessage>;
  /** The tokens of Apple's push service, as they arrive; only on iOS. */
  readonly apnsToken$: Observable<string>;
  getToken(): Promise<string>;
  hasPermission(): Promise<boolean>;
  requestPermission(): Promise<boolean>;
  unregister(): Promise<void>;
}

export interface PhoneAnalytics {
  setEnabled(enabled: boolean): Promise<void>;
  logEvent(name: string, parameters: Record<string, unknown>): Promise<void>;
  setScreenName(name: string): Promise<void>;
  setUserProperty(name: string, value: string | null): Promise<void>;
  setUserId(id: string | null): Promise<void>;
}

export interface RemoteConfiguration {
  setSettings(settings: { fetchTimeout: number; minimumFetchInterval: number }): Promise<void>;
  fetchAndActivate(): Promise<void>;
  getAll(): Promise<Record<string, string>>;
}

/** Keeps the session's key where nobody can read it: in the phone's key store, or as a browser key that can't be exported. */
export interface KeyKeeper {
  getKey(): Promise<CryptoKey>;
}

/** The person does not let the app use the camera. */
export class CameraRefusedError extends Error {}

/** One place in which the device can keep values. */
export interface KeyValueStore {
  open(): Promise<void>;
  get(key: string): Promise<unknown>;
  set(key: string, value: unknown): Promise<void>;
  remove(key: string): Promise<void>;
  /** Removes all values but those of the given keys, which are never gone, not for a moment. */
  clear(lastingKeys: string[]): Promise<void>;
}

/**
 * Everything that the app asks of the machine it runs on. In the phone's native shell its plugins answer, in a
 * browser plain web interfaces do; no other code knows the difference.
 */
export abstract class Phone {
  /** Whether the app runs inside the phone's native shell. */
  abstract readonly isNative: boolean;
  abstract readonly os: 'ios' | 'android' | 'unknown';
  abstract readonly type: 'tablet' | 'mobile' | 'unknown';

  /** The app came back to the foreground. */
  abstract readonly resume$: Observable<void>;
  /** The app went to the background. */
  abstract readonly pause$: Observable<void>;
  /** False when the network is gone, true when it is back. Whoever listens without a network hears false at once. */
  abstract readonly network$: Observable<boolean>;
  abstract readonly links$: Observable<IncomingLink>;

  abstract readonly http: NativeHttp;
  abstract readonly updates: LiveUpdates;
  abstract readonly push: PushMessaging;
  abstract readonly analytics: PhoneAnalytics;
  abstract readonly remoteConfig: RemoteConfiguration;
  abstract readonly keys: KeyKeeper;
  /** The phone's own database, where there is one. */
  abstract readonly database?: KeyValueStore;

  abstract ready(): Promise<void>;
  abstract getDevice(): Promise<DeviceRecord>;
  abstract getAppVersion(): Promise<string>;
  /** The number of the Android interface that the phone speaks; 24 is Android 7. */
  abstract getSdkVersion(): Promise<number>;

  abstract setStatusBar(backgroundColor: string): Promise<void>;
  abstract hideSplashScreen(): Promise<void>;
  /** Opens an address outside the app. Callers go through `openExternalLink`, which checks it first. */
  abstract open(url: string, target: string): Promise<void>;
  abstract showPhoto(url: string, title: string): Promise<void>;
  /** Gives the person a text as a file. Resolves also when they have changed their mind. */
  abstract saveFile(name: string, text: string, type: string): Promise<void>;
  /** Removes what `saveFile` has left on the phone. */
  abstract forgetFiles(): Promise<void>;
  /** Gives the address at which the web view finds the new picture. Rejects when there is none, whatever the reason. */
  abstract takePhoto(): Promise<string>;
  /** Leads to the app's own page in the phone's settings, or to that of its notifications. */
  abstract openSettings(page: 'application_details' | 'notification_id'): Promise<void>;
  /** Asks the phone's store for its review prompt; whether it shows is the store's choice. */
  abstract askForReview(): Promise<void>;
}
