import { afterNextRender, DestroyRef, ElementRef, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';

/**
 * The page that holds a component. Whoever has waited for an answer may find another page on top by then: that one is left
 * alone.
 */
export function injectOwnPage() {
  const navController = inject(NavController);
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let isInView = true;
  afterNextRender(() => {
    const page = element.closest('ion-router-outlet > *');
    page?.addEventListener('ionViewWillEnter', () => (isInView = true));
    page?.addEventListener('ionViewWillLeave', () => (isInView = false));
  });
  inject(DestroyRef).onDestroy(() => (isInView = false));
  const isOnTop = () => isInView && !element.closest('.ion-page-hidden');

  return {
    isOnTop,
    /** Goes back to the page below; to `fallback` when there is none, as after a push. */
    leave: async (fallback: string): Promise<void> => {
      if (isOnTop() && !(await navController.pop())) await navController.navigateBack(fallback);
    },
  };
}
