/** Nothing for a text that is no address. The browser's own `URL.parse` is younger than many phones in use. */
export function parseUrl(text: string): URL | undefined {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}
