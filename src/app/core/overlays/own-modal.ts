import { ElementRef, inject } from '@angular/core';

/** Made once as a field: closes the modal that holds this component, whatever lies over it. */
export function injectCloseOwnModal(): (data?: unknown) => Promise<boolean> {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  return async data => (await host.closest('ion-modal')?.dismiss(data)) ?? false;
}
