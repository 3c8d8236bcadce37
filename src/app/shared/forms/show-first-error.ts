import { afterNextRender, ElementRef, EnvironmentInjector, inject } from '@angular/core';

/** Brings the first field with an error into view: it may lie outside the part of the page that the person sees. */
export function injectShowFirstError(): () => void {
  const injector = inject(EnvironmentInjector);
  const page = inject<ElementRef<HTMLElement>>(ElementRef, { optional: true })?.nativeElement;
  return () =>
    afterNextRender(
      () => {
        const field = page?.querySelector('zelvo-input:has(.error, .ng-invalid)');
        for (const part of [field, field?.querySelector('.warning')]) part?.scrollIntoView({ block: 'nearest' });
      },
      { injector },
    );
}
