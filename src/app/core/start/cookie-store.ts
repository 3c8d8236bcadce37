interface Cookie {
  value: string;
  expiry?: string;
}

const prefix = 'cookie-';

/** The web view of an iPhone forgets the page's cookies. This keeps them in the web view's own storage instead. */
export function installCookieStore(): void {
  const native = Object.getOwnPropertyDescriptor(Document.prototype, 'cookie');
  if (!native?.configurable) return;
  Object.defineProperty(document, 'cookie', {
    configurable: true,
    get: readCookies,
    set: (text: string) => {
      native.set?.call(document, text);
      writeCookie(text);
    },
  });
}

function readCookies(): string {
  const cookies: string[] = [];
  for (const key of Object.keys(localStorage).filter(key => key.startsWith(prefix))) {
    const { value, expiry } = JSON.parse(localStorage.getItem(key)!) as Cookie;
    if (expiry && Date.parse(expiry) < Date.now()) localStorage.removeItem(key);
    else cookies.push(`${key.slice(prefix.length)}=${value}`);
  }
  return cookies.join('; ');
}

function writeCookie(text: string): void {
  const [, name, value] = /^([^=]*)=([^;]*)/.exec(text) ?? [];
  if (!name) return;
  const [, expiry] = /;\s*expires=([^;]*)/i.exec(text) ?? [];
  localStorage.setItem(prefix + name.trim(), JSON.stringify({ value, expiry } satisfies Partial<Cookie>));
}
