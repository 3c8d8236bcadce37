import { Location } from '@angular/common';
import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import type { Subscription } from 'rxjs';
import { OverlaysService } from './overlays.service';

const overlays = 'ion-app > :is(ion-alert, ion-action-sheet, ion-popover, ion-modal):not(.overlay-hidden)';

/** Both above the control kit's own handlers for overlays and navigation. */
const priority = { ofPage: 9999, usual: 200 };

/**
 * The phone's back button does what the visible one does: it leaves the topmost overlay, or presses the way back in the
 * page's header. A page can send it to a place of its own; one page at a time does. No page is left below an overlay that
 * the button can't close, such as that of work under way.
 */
@Service()
export class PlatformBackButtonService {
  private readonly platform = inject(Platform);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly location = inject(Location);
  private presses?: Subscription;

  constructor() {
    this.followEscape();
    this.platform.backButton.subscribeWithPriority(priority.usual, async goOn => {
      if (await this.overlays.closeTopOverlay()) return;
      const way = visibleWayBack();
      if (way) way.click();
      else goOn();
    });
  }

  /** On a keyboard, Escape means "back" wherever something lies over the page; the kit knows it from some overlays only. */
  private followEscape(): void {
    const leave = (event: KeyboardEvent) => {
      if (event.key !== 'Escape' || !document.querySelector(overlays)) return;
      event.stopImmediatePropagation();
      void this.overlays.closeTopOverlay();
    };
    addEventListener('keydown', leave, { capture: true });
  }

  /** The target is a path, or what the page does itself; without one the press goes back in the history. */
  addForcedRedirection(target?: string | (() => unknown)): void {
    this.removeForcedRedirection();
    this.presses = this.platform.backButton.subscribeWithPriority(priority.ofPage, async () => {
      if (await this.overlays.closeTopOverlay()) return;
      if (typeof target === 'function') await target();
      else if (target) await this.navController.navigateBack(target);
      else this.location.back();
    });
  }

  removeForcedRedirection(): void {
    this.presses?.unsubscribe();
    this.presses = undefined;
  }
}

/** Covered pages stay in the document, without a place on the screen. */
function visibleWayBack(): HTMLElement | undefined {
  const starts = 'ion-router-outlet ion-header ion-buttons[slot=start]';
  const ways = document.querySelectorAll<HTMLElement>(`${starts} ion-back-button, ${starts} ion-button`);
  return [...ways].findLast(way => way.getClientRects().length);
}
