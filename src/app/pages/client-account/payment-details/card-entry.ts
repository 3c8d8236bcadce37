import { Service } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { once } from '@core/util/once';
import { environment } from '@env';

/** The card vendor's own view, into which card numbers are typed: they never come near the app's fields. */
interface ExpressCheckout {
  init(environmentKey: string, settings: Record<string, string>): void;
  openView(): void;
  onPaymentMethod(handler: (token: string) => void): void;
  unload(): void;
}

declare global {
  var SpreedlyExpress: ExpressCheckout | undefined;
}

const settings = {
  company_name: AppConfig.brand.name,
  sidebar_top_description: 'Your credit card details are securely verified and stored through Spreedly',
  sidebar_bottom_description:
    'PCI compliance solutions through <a href="https://www.spreedly.com" target="_blank" rel="noopener">spreedly.com</a>',
  submit_label: 'Add now',
};

@Service()
export class CardEntry {
  /** Rejects while the vendor's script is out of reach. */
  readonly load = once(async () => {
    if (globalThis.SpreedlyExpress) return;
    const script = document.createElement('script');
    script.src = environment.cardEntryScript;
    const loaded = new Promise((resolve, reject) => {
      script.onload = resolve;
      script.onerror = reject;
    });
    document.head.append(script);
    await loaded.finally(() => script.remove());
    if (!globalThis.SpreedlyExpress) throw new Error('The card vendor sent no view');
  });

  /** The vendor's view knows no other call before its first set-up. */
  private isSetUp = false;

  /** The view takes one card, then has to be set up again. Only the handler given last hears of a card. */
  prepare(handler: (token: string) => void): void {
    this.close();
    globalThis.SpreedlyExpress?.init(environment.spreedlyKey, settings);
    this.isSetUp = true;
    globalThis.SpreedlyExpress?.onPaymentMethod(handler);
  }

  open(): void {
    globalThis.SpreedlyExpress?.openView();
  }

  close(): void {
    if (this.isSetUp) globalThis.SpreedlyExpress?.unload();
    this.isSetUp = false;
  }
}
