import { createStore, get, set } from 'idb-keyval';
import {
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  fromEvent,
  map,
  merge,
  type Observable,
  of,
  skip,
  startWith,
} from 'rxjs';
import { once } from '../util/once';
import {
  type DeviceRecord,
  type IncomingLink,
  type KeyKeeper,
  type LiveUpdates,
  type NativeHttp,
  Phone,
  type PhoneAnalytics,
  type PushMessaging,
  type RemoteConfiguration,
} from './phone';

/** A network that is there from the beginning is nothing to report. */
export function onlyChanges(isConnected$: Observable<boolean>): Observable<boolean> {
  return isConnected$.pipe(startWith(true), distinctUntilChanged(), skip(1));
}

const browserNetwork$ = onlyChanges(
  merge(
    defer(() => of(navigator.onLine)),
    fromEvent(window, 'online').pipe(map(() => true)),
    fromEvent(window, 'offline').pipe(map(() => false)),
  ),
);

export const noNativeHttp: NativeHttp = {
  setDataSerializer: () => {},
  setRequestTimeout: () => {},
  clearCookies: async () => {},
  send: () => Promise.reject(new Error('A browser sends its requests itself')),
};

export const noPhoneAnalytics: PhoneAnalytics = {
  setEnabled: async () => {},
  logEvent: async () => {},
  setScreenName: async () => {},
  setUserProperty: async () => {},
  setUserId: async () => {},
};

export const whenPageIs = (state: DocumentVisibilityState): Observable<void> =>
  fromEvent(document, 'visibilitychange').pipe(
    filter(() => document.visibilityState === state),
    map(() => undefined),
  );

/** The app in a plain browser. What only a phone has does nothing here. */
export class BrowserPhone extends Phone {
  readonly isNative: boolean = false;
  readonly os: Phone['os'] = guessOs();
  readonly type: Phone['type'] = guessType();

  readonly resume$: Observable<void> = whenPageIs('visible');
  readonly pause$: Observable<void> = whenPageIs('hidden');
  readonly network$: Observable<boolean> = browserNetwork$;
  readonly links$: Observable<IncomingLink> = EMPTY;

  readonly http = noNativeHttp;
  readonly updates: LiveUpdates = {
    confirm: async () => {},
    configure: async () => {},
    isAvailable: async () => false,
    getBuildId: async () => null,
    download: async () => {},
    extract: async () => {},
    reload: async () => location.replace('/'),
  };
  readonly push: PushMessaging = {
    messages$: EMPTY,
    apnsToken$: EMPTY,
    getToken: async () => '',
    hasPermission: async () => false,
    requestPermission: async () => false,
    unregister: async () => {},
  };
  readonly analytics = noPhoneAnalytics;
  readonly remoteConfig: RemoteConfiguration = {
    setSettings: async () => {},
    fetchAndActivate: async () => {},
    getAll: async () => ({}),
  };
  readonly keys: KeyKeeper = { getKey: browserKey };
  readonly database = undefined;

  async ready(): Promise<void> {}

  async getDevice(): Promise<DeviceRecord> {
    return {
      model: navigator.userAgent,
      platform: 'web',
      uuid: (localStorage['device-uuid'] ??= crypto.randomUUID()),
      version: 'unknown',
      manufacturer: navigator.vendor,
      serial: 'unknown',
    };
  }

  async getAppVersion(): Promise<string> {
    return '';
  }

  async getSdkVersion(): Promise<number> {
    return 0;
  }

  async setStatusBar(): Promise<void> {}

  async hideSplashScreen(): Promise<void> {}

  async open(url: string): Promise<void> {
    window.open(url, '_blank', 'noopener,noreferrer');
  }

  async showPhoto(url: string): Promise<void> {
    await this.open(url);
  }

  async saveFile(name: string, text: string, type: string): Promise<void> {
    const address = URL.createObjectURL(new Blob([text], { type }));
    const link = document.createElement('a');
    link.href = address;
    link.download = name;
    document.body.append(link);
    link.click();
    link.remove();
    // The browser reads the file after the press.
    setTimeout(() => URL.revokeObjectURL(address), 60_000);
  }

  async forgetFiles(): Promise<void> {}

  async openSettings(_page: 'application_details' | 'notification_id'): Promise<void> {}

  takePhoto(): Promise<string> {
    return Promise.reject(new Error('In a browser the file field takes pictures itself'));
  }

  async askForReview(): Promise<void> {}
}

export function guessOs(): Phone['os'] {
  if (/iPad|iPhone|iPod/.test(navigator.userAgent)) return 'ios';
  return /android/i.test(navigator.userAgent) ? 'android' : 'unknown';
}

export function guessType(os = guessOs()): Phone['type'] {
  if (os === 'unknown') return 'unknown';
  return Math.min(screen.width, screen.height) >= 600 ? 'tablet' : 'mobile';
}

/** The key can be used but never read, not even by this app. A browser that keeps none has a new one in each run. */
const browserKey = once(async () => {
  const make = () => crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  try {
    const store = createStore('zelvo-keys', 'keys');
    const kept = await get<CryptoKey>('session', store);
    if (kept) return kept;
    const made = await make();
    await set('session', made, store);
    return made;
  } catch (failure) {
    console.warn('This browser does not keep the session for the next start:', failure);
    return make();
  }
});
