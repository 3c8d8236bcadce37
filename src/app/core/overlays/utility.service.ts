import { inject, Service } from '@angular/core';
import { Phone } from '../device/phone';
import { parseUrl } from '../util/parse-url';
import type { Text } from './markup';
import { OverlaysService } from './overlays.service';
import { notice } from './plain-alerts';

const openableSchemes = ['http:', 'https:', 'mailto:', 'tel:'];

@Service()
export class UtilityService {
  private readonly overlays = inject(OverlaysService);
  private readonly phone = inject(Phone);

  capitalize(text: string): string {
    return text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
  }

  /** Addresses come from pushes, links and servers: only those of web, mail and phone are opened. */
  async openExternalLink(url: string, target = '_system'): Promise<void> {
    if (!openableSchemes.includes(parseUrl(url)?.protocol ?? ''))
      return console.warn('An address that the app does not open was ignored.');
    try {
      await this.phone.open(url, target);
    } catch (failure) {
      await this.overlays.tellFailure(failure); // such as a number on a tablet that can't call
    }
  }

  async showAlert(header: string, message?: Text, action?: () => void): Promise<HTMLIonAlertElement> {
    return (await this.overlays.alert(notice(header, message, action))).element;
  }

  async showErrorAlert(message: Text, action?: () => void): Promise<void> {
    await this.showAlert('Error', message, action);
  }

  async successToast(message: Text, announce = false): Promise<void> {
    await this.overlays.toast(message, { cssClass: 'success-toast', announce });
  }

  pickValuesFromObject<Values extends object, Key extends keyof Values>(
    values: Values,
    keys: Key[],
  ): Pick<Values, Key> {
    return Object.fromEntries(Object.entries(values).filter(([key]) => keys.includes(key as Key))) as Pick<Values, Key>;
  }
}
