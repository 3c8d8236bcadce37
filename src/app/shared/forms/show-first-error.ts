import { afterNextRender, ElementRef, EnvironmentInjector, inject } from '@angular/core';
import { focusedElement } from '@core/util/focused-element';

const wrongFields = 'zelvo-input:has(.error), .ng-invalid:not(:has(.ng-invalid))';
const focusable = 'input, textarea, button, [tabindex="0"]';

/** Leads the person to the first field with an error: it gets the focus, and stands in view with what is wrong with it. */
export function injectShowFirstError(): () => void {
  const injector = inject(EnvironmentInjector);
  const page = inject<ElementRef<HTMLElement>>(ElementRef, { optional: true })?.nativeElement;
  return () =>
    afterNextRender(
      () => {
        const wrong = page?.querySelector(wrongFields);
        if (!wrong) return;
        const field = wrong.closest('zelvo-input') ?? wrong;
        // A field for a date opens its sheet for who comes from another control.
        focusedElement()?.blur();
        // Above the keyboard that the focus opens; the kit would lay a copy over a field that it had to move.
        const room = field.closest('ion-content')?.clientHeight ?? innerHeight;
        field.scrollIntoView({ block: field.clientHeight < room ? 'center' : 'end' });
        firstFocusable(field, ...field.querySelectorAll('*'))?.focus({ preventScroll: true });
      },
      { injector },
    );
}

/** The kit's controls hold theirs in light or in shadow, or are one themselves. */
function firstFocusable(...elements: Element[]): HTMLElement | undefined {
  for (const element of elements) {
    if (element.matches(focusable)) return element as HTMLElement;
    const inShadow = firstFocusable(...(element.shadowRoot?.querySelectorAll('*') ?? []));
    if (inShadow) return inShadow;
  }
  return undefined;
}
