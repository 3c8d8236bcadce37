import { afterNextRender, inject, Injector } from '@angular/core';

/** Made once as a field, it shows what a press has just revealed: that may have opened below the footer. */
export function injectIntoSight(): (find: () => Element | null | undefined, block?: ScrollLogicalPosition) => void {
  const injector = inject(Injector);
  return (find, block = 'nearest') =>
    afterNextRender(
      () => {
        const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
        find()?.scrollIntoView({ block, behavior: isCalm ? 'instant' : 'smooth' });
      },
      { injector },
    );
}
