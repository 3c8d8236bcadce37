import { setAssetPath as setKitAssetPath } from '@ionic/core/components';
import { addIcons, setAssetPath } from 'ionicons/components';
import { icons } from './icons';

/**
 * A drawing is fetched when it is first shown, so that no screen waits for those of others. The installed set lies
 * beside the app whole: its own names work, too.
 */
export function registerIcons(): void {
  const assets = new URL('assets/', document.baseURI);
  // The kit brings an icon element of its own, and whichever comes first serves the whole app.
  setAssetPath(assets.href);
  setKitAssetPath(assets.href);
  const entries = Object.entries(icons).map(([name, file]) => [
    `zv-${name}`,
    new URL(`svg/${file}.svg`, assets).pathname,
  ]);
  addIcons(Object.fromEntries(entries));
}
