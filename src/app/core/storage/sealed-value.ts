/** A value that can only be read with the device's key. Texts, so that every store can keep it. */
export interface SealedValue {
  sealed: string;
  iv: string;
}

const toText = (bytes: ArrayBuffer | Uint8Array) => btoa(String.fromCharCode(...new Uint8Array(bytes as ArrayBuffer)));
const toBytes = (text: string) => Uint8Array.from(atob(text), character => character.charCodeAt(0));

export async function seal(key: CryptoKey, value: unknown): Promise<SealedValue> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const content = new TextEncoder().encode(JSON.stringify(value));
  const sealed = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, content);
  return { sealed: toText(sealed), iv: toText(iv) };
}

export async function unseal(key: CryptoKey, { sealed, iv }: SealedValue): Promise<unknown> {
  const content = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: toBytes(iv) }, key, toBytes(sealed));
  return JSON.parse(new TextDecoder().decode(content));
}
