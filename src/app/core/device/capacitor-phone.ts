import { KeychainAccess, SecureStorage } from '@aparajita/capacitor-secure-storage';
import { App } from '@capacitor/app';
import { AppLauncher } from '@capacitor/app-launcher';
import { Browser } from '@capacitor/browser';
import { Camera } from '@capacitor/camera';
import { Capacitor, SystemBars, SystemBarsStyle } from '@capacitor/core';
import { Device } from '@capacitor/device';
import { Network } from '@capacitor/network';
import { SplashScreen } from '@capacitor/splash-screen';
import { AppReview } from '@capawesome/capacitor-app-review';
import { environment } from '@env';
import { AndroidSettings, NativeSettings } from 'capacitor-native-settings';
import { defer, map, merge } from 'rxjs';
import { fromBase64, toBase64 } from '../util/base64';
import { once } from '../util/once';
import { parseUrl } from '../util/parse-url';
import { guessType, onlyChanges } from './browser-phone';
import { forgetFiles, handOutFile } from './capacitor-files';
import { CapacitorHttpRoad } from './capacitor-http-road';
import { CapacitorPush } from './capacitor-push';
import { CapacitorUpdates } from './capacitor-updates';
import { FirebaseAnalytics, FirebaseRemoteConfig } from './firebase-plugins';
import {
  CameraRefusedError,
  type DeviceRecord,
  type KeyKeeper,
  Phone,
  type PhoneAnalytics,
  type RemoteConfiguration,
  toLink,
} from './phone';
import { events } from './plugin-events';
import { SqliteStore } from './sqlite-store';

/** The camera plugin's code for a missing permission. */
const cameraRefused = 'OS-PLUG-CAMR-0003';

/** The phone's native shell, whose plugins do what a web view can't. */
export class CapacitorPhone extends Phone {
  readonly isNative = true;
  readonly os = Capacitor.getPlatform() as 'ios' | 'android';
  readonly type = guessType(this.os); // the web view of an iPad takes itself for a Mac's

  readonly resume$ = events<void>(emit => App.addListener('resume', emit));
  readonly pause$ = events<void>(emit => App.addListener('pause', emit));
  readonly network$ = onlyChanges(
    merge(
      defer(() => Network.getStatus()),
      events<{ connected: boolean }>(emit => Network.addListener('networkStatusChange', emit)),
    ).pipe(map(({ connected }) => connected)),
  );
  readonly links$ = events<{ url: string }>(emit => App.addListener('appUrlOpen', emit)).pipe(
    map(({ url }) => toLink(url)),
  );

  readonly http = new CapacitorHttpRoad();
  readonly updates = new CapacitorUpdates();
  readonly push = new CapacitorPush();
  readonly database = new SqliteStore();
  readonly keys: KeyKeeper = { getKey: sessionKey };

  readonly analytics: PhoneAnalytics = {
    setEnabled: enabled => FirebaseAnalytics.setEnabled({ enabled }),
    logEvent: (name, params) => FirebaseAnalytics.logEvent({ name, params }),
    setScreenName: screenName => FirebaseAnalytics.setCurrentScreen({ screenName }),
    setUserProperty: (key, value) => FirebaseAnalytics.setUserProperty({ key, value }),
    setUserId: userId => FirebaseAnalytics.setUserId({ userId }),
  };

  readonly remoteConfig: RemoteConfiguration = {
    setSettings: ({ fetchTimeout, minimumFetchInterval }) =>
      FirebaseRemoteConfig.setSettings({
        fetchTimeoutInSeconds: fetchTimeout,
        minimumFetchIntervalInSeconds: minimumFetchInterval,
      }),
    fetchAndActivate: () => FirebaseRemoteConfig.fetchAndActivate(),
    getAll: async () => {
      const { values } = await FirebaseRemoteConfig.getAll();
      return Object.fromEntries(Object.entries(values).map(([key, { value }]) => [key, value]));
    },
  };

  async ready(): Promise<void> {}

  async getDevice(): Promise<DeviceRecord> {
    const [{ identifier }, info] = await Promise.all([Device.getId(), Device.getInfo()]);
    const { model, platform, osVersion, manufacturer } = info;
    return { model, platform, uuid: identifier, version: osVersion, manufacturer, serial: 'unknown' };
  }

  async getAppVersion(): Promise<string> {
    return (await App.getInfo()).version;
  }

  async getSdkVersion(): Promise<number> {
    return (await Device.getInfo()).androidSDKVersion ?? 0;
  }

  /** The bar lies over the app's own white: only its signs have a colour. */
  setStatusBar(): Promise<void> {
    return SystemBars.setStyle({ style: SystemBarsStyle.Light });
  }

  hideSplashScreen(): Promise<void> {
    return SplashScreen.hide();
  }

  /**
   * The system gets the address: its browser, dialler or mail. An iPhone ignores `window.open` unless it comes straight
   * from a press. The back end's own addresses would come back as links for the app, so the browser gets them directly.
   */
  async open(url: string, target: string): Promise<void> {
    const isOurs = parseUrl(url)?.host === environment.baseUrl;
    if (target !== '_system' || isOurs) return Browser.open({ url });
    if (!(await AppLauncher.openUrl({ url })).completed) throw new Error('No app of this phone opens the address');
  }

  showPhoto(url: string): Promise<void> {
    return Browser.open({ url });
  }

  readonly saveFile = handOutFile;
  readonly forgetFiles = forgetFiles;

  async openSettings(page: 'application_details' | 'notification_id'): Promise<void> {
    // An iPhone has one page for all of the app's settings.
    if (this.os === 'ios') return void (await AppLauncher.openUrl({ url: 'app-settings:' }));
    const isOfNotifications = page === 'notification_id';
    await NativeSettings.openAndroid({
      option: isOfNotifications ? AndroidSettings.AppNotification : AndroidSettings.ApplicationDetails,
    });
  }

  async takePhoto(): Promise<string> {
    try {
      return (await Camera.takePhoto({ quality: 100 })).webPath!;
    } catch (failure) {
      const { code, message } = failure as { code?: string; message?: string };
      throw code === cameraRefused ? new CameraRefusedError(message) : failure;
    }
  }

  askForReview(): Promise<void> {
    return AppReview.requestReview();
  }
}

/** The key lies in the phone's key store, where it can be read behind the lock screen too: pushes start the app there. */
const sessionKey = once(async () => {
  const name = 'session-key';
  let text = (await SecureStorage.get(name, false)) as string | null;
  if (!text) {
    text = toBase64(crypto.getRandomValues(new Uint8Array(32)));
    await SecureStorage.set(name, text, false, false, KeychainAccess.afterFirstUnlockThisDeviceOnly);
  }
  return crypto.subtle.importKey('raw', fromBase64(text), 'AES-GCM', false, ['encrypt', 'decrypt']);
});
