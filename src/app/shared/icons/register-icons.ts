import { setAssetPath } from '@ionic/core/components';
import { addIcons } from 'ionicons';
import { icons } from './icons';

/** The installed set lies beside the app whole: its own names work, too. */
export function registerIcons(): void {
  setAssetPath(new URL('assets/', document.baseURI).href);
  addIcons(Object.fromEntries(Object.entries(icons).map(([name, drawing]) => [`zv-${name}`, drawing])));
}
