import { setAssetPath } from '@ionic/core/components';
import { addIcons } from 'ionicons';
import { icons } from './icons';

/**
 * A drawing is fetched when it is first shown, so that no screen waits for those of others. The installed set lies
 * beside the app whole: its own names work, too.
 */
export function registerIcons(): void {
  const assets = new URL('assets/', document.baseURI);
  setAssetPath(assets.href);
  const entries = Object.entries(icons).map(([name, file]) => [`zv-${name}`, `${assets.pathname}svg/${file}.svg`]);
  addIcons(Object.fromEntries(entries));
}
