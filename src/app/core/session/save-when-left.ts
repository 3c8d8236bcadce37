import { DestroyRef, ElementRef, inject } from '@angular/core';
import { AuthService } from './auth.service';

const openPages = new Set<() => void>();

/**
 * For a page that keeps what it holds however it is left, also by a reload, which a phone does on its own. Made in the
 * page's constructor. What a page still holds when its session ends goes with it: the next person must not find it.
 */
export function injectSaveWhenLeft(save: () => void): void {
  const auth = inject(AuthService);
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const session = auth.sessionNumber;
  const saveOwn = () => {
    if (auth.sessionNumber === session) save();
  };
  page.addEventListener('ionViewWillEnter', () => openPages.add(saveOwn));
  page.addEventListener('ionViewWillLeave', () => {
    if (openPages.delete(saveOwn)) saveOwn();
  });
  inject(DestroyRef).onDestroy(() => openPages.delete(saveOwn));
}

/** For who packs what must outlast a reload. */
export function saveOpenPages(): void {
  for (const save of openPages) save();
}
