import type { Notification } from '@capacitor-firebase/messaging';
import { concat, defer, filter, map, merge, of, tap } from 'rxjs';
import { FirebaseMessaging } from './firebase-plugins';
import type { PushMessage, PushMessaging } from './phone';
import { events } from './plugin-events';

const appleToken = 'apple-push-token';

/** Push messages as the phone's own services deliver them. */
export class CapacitorPush implements PushMessaging {
  readonly messages$ = merge(
    events<{ notification: Notification }>(emit => FirebaseMessaging.addListener('notificationReceived', emit)),
    events<{ notification: Notification }>(emit => FirebaseMessaging.addListener('notificationActionPerformed', emit)),
  ).pipe(map(({ notification }) => toMessage(notification)));

  /** Apple gives the token once a run. The web view's session lasts as long, also when the page starts again in it. */
  readonly apnsToken$ = concat(
    defer(() => of(sessionStorage.getItem(appleToken) ?? '')),
    events<{ token: string }>(emit => FirebaseMessaging.addListener('apnsTokenReceived', emit)).pipe(
      map(({ token }) => token),
      tap(token => sessionStorage.setItem(appleToken, token)),
    ),
  ).pipe(filter(Boolean));

  async getToken(): Promise<string> {
    return (await FirebaseMessaging.getToken()).token;
  }

  async hasPermission(): Promise<boolean> {
    return (await FirebaseMessaging.checkPermissions()).receive === 'granted';
  }

  async requestPermission(): Promise<boolean> {
    return (await FirebaseMessaging.requestPermissions()).receive === 'granted';
  }

  /** What still lies in the phone's list was for the person who leaves. */
  async unregister(): Promise<void> {
    await FirebaseMessaging.removeAllDeliveredNotifications();
    await FirebaseMessaging.deleteToken();
  }
}

/** The plugin keeps what the back end sent under `data`, as texts. */
function toMessage({ title, body, data }: Notification): PushMessage {
  return { ...(data as PushMessage | undefined), ...(title ? { title } : {}), ...(body ? { body } : {}) };
}
