import { fromBase64, toBase64 } from '../util/base64';

/** A value that can only be read with the device's key. Texts, so that every store can keep it. */
export interface SealedValue {
  sealed: string;
  iv: string;
}

export async function seal(key: CryptoKey, value: unknown): Promise<SealedValue> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const content = new TextEncoder().encode(JSON.stringify(value));
  const sealed = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, content);
  return { sealed: toBase64(new Uint8Array(sealed)), iv: toBase64(iv) };
}

export async function unseal(key: CryptoKey, { sealed, iv }: SealedValue): Promise<unknown> {
  const content = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: fromBase64(iv) }, key, fromBase64(sealed));
  return JSON.parse(new TextDecoder().decode(content));
}
