import type { Page } from '@playwright/test';
import { Users } from '../sandbox/accounts/users.ts';
import type { Sandbox } from '../sandbox/server.ts';
import { Sessions } from '../sandbox/session/sessions.ts';
import { decodeToken } from '../src/app/core/session/auth-user.ts';

/** Somebody opens the app who signed in on this phone some time ago: that takes half as long as to do it. */
export async function openSignedIn(page: Page, { world }: Sandbox, email: string): Promise<void> {
  const user = world.get(Users).byEmail(email);
  if (!user) throw new Error(`Nobody has the address ${email}`);
  await page.goto('/assets/favicon.svg'); // the store belongs to the address, and needn't wait for the app
  await page.evaluate(storeSession, decodeToken(world.get(Sessions).open(user)));
  user.lastMobileLoginAt = world.now().toISOString();
  await page.goto('/tabs/home');
  await page.locator('.loading-placeholder').waitFor({ state: 'detached' });
}

/** As the app stores it: sealed with a key that this browser keeps. */
async function storeSession(user: object): Promise<void> {
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const content = new TextEncoder().encode(JSON.stringify(user));
  const sealed = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, content);
  const text = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));
  await put('zelvo-keys', 'keys', 'session', key);
  await put('zelvo', 'values', 'auth', { sealed: text(new Uint8Array(sealed)), iv: text(iv) });

  function put(database: string, store: string, name: string, value: unknown): Promise<void> {
    return new Promise((resolve, reject) => {
      const opening = indexedDB.open(database);
      opening.onupgradeneeded = () => opening.result.createObjectStore(store);
      opening.onerror = () => reject(opening.error);
      opening.onsuccess = () => {
        const change = opening.result.transaction(store, 'readwrite');
        change.objectStore(store).put(value, name);
        change.oncomplete = () => {
          opening.result.close();
          resolve();
        };
      };
    });
  }
}
