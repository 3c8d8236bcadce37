import type { ComponentFixture } from '@angular/core/testing';

/** `dismiss` hears what the component closes its modal with. */
export function putModalAround(
  { nativeElement }: ComponentFixture<unknown>,
  dismiss: (data?: unknown) => unknown,
): void {
  const page = nativeElement as HTMLElement;
  const modal = Object.assign(document.createElement('ion-modal'), { dismiss });
  page.replaceWith(modal);
  modal.append(page);
}
