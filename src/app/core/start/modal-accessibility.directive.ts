import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';

/** These lie beside the page, not over it. */
const notCovering = ['ION-TOAST'];

/**
 * Sits on the app's container, whose children are the screens and, over them, each open modal or alert. Only the
 * topmost layer is there for screen readers.
 */
@Directive({ selector: '[modalAccessibilityDirective]' })
export class ModalAccessibilityDirective {
  private readonly container = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    const observer = new MutationObserver(() => this.revealTopLayer());
    observer.observe(this.container, { childList: true });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }

  private revealTopLayer(): void {
    const layers = [...this.container.children].filter(({ tagName }) => !notCovering.includes(tagName));
    for (const covered of layers.slice(0, -1)) covered.setAttribute('aria-hidden', 'true');
    layers.at(-1)?.removeAttribute('aria-hidden');
  }
}
