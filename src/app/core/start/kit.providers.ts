import type { EnvironmentProviders } from '@angular/core';
import { provideIonicAngular } from '@ionic/angular/provide';

/** One look on every phone. What outside texts bring into messages is escaped by the overlays. */
export const provideControlKit = (): EnvironmentProviders =>
  provideIonicAngular({
    mode: 'md',
    rippleEffect: false,
    innerHTMLTemplatesEnabled: true,
    useSetInputAPI: true,
    animated: !globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches,
  });
