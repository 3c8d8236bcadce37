import { type EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';

/** One look on every phone. What outside texts bring into messages is escaped by the overlays. */
const config = {
  mode: 'md',
  rippleEffect: false,
  innerHTMLTemplatesEnabled: true,
  useSetInputAPI: true,
  animated: !globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches,
} as const;

/**
 * The control kit without its modals and popovers, which its own set-up would bring onto the first screen; they come
 * with the overlays.
 */
export function provideControlKit(): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    AngularDelegate,
    provideComponentInputBinding(),
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce'); // without it the kit's style hides the controls
      initialize(config);
    }),
  ]);
}
