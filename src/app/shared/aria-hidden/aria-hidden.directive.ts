import { type AfterViewInit, Directive, ElementRef, inject } from '@angular/core';

const iconOnly = 'icon-only';

/** Hides what only decorates from screen readers. An icon that is all a button shows stays readable. */
@Directive({ selector: 'ion-icon, ion-img, hr' })
export class AriaHiddenDirective implements AfterViewInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  ngAfterViewInit(): void {
    if (!this.isReadable()) this.element.setAttribute('aria-hidden', 'true');
  }

  private isReadable(): boolean {
    const { element } = this;
    return (
      element.getAttribute('aria-hidden') === 'false' ||
      (element.localName === 'ion-icon' && element.slot === iconOnly) ||
      (element.parentElement?.localName === 'ion-button' && element.parentElement.slot === iconOnly)
    );
  }
}
