import { afterNextRender, inject, Injector } from '@angular/core';

/** Made once as a field, it shows what a press has just revealed: that may have opened below the footer. */
export function injectIntoSight(): (find: () => Element | null | undefined) => void {
  const injector = inject(Injector);
  return find =>
    afterNextRender(
      () => {
        const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
        find()?.scrollIntoView({ block: 'nearest', behavior: isCalm ? 'instant' : 'smooth' });
      },
      { injector },
    );
}
