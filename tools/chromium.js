import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The Chromium that the machine has: the one named by CHROME, else one on the path. The one without windows works less. */
export function findChromium() {
  const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'];
  const places = (process.env['PATH'] ?? '').split(delimiter).flatMap(folder => names.map(name => join(folder, name)));
  return [process.env['CHROME'], ...places].find(place => place && existsSync(place));
}
