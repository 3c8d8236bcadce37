import { Location } from '@angular/common';
import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import type { Subscription } from 'rxjs';
import { OverlaysService } from './overlays.service';

/** Above the control kit's own handlers for overlays and navigation. */
const priority = 9999;
/** Between these two. */
const coveredPriority = 50;

/**
 * Lets a page send the phone's back button to a place of its own. One page at a time holds it. No page is left below an
 * overlay that the button can't close, such as that of work under way.
 */
@Service()
export class PlatformBackButtonService {
  private readonly platform = inject(Platform);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly location = inject(Location);
  private presses?: Subscription;

  constructor() {
    this.platform.backButton.subscribeWithPriority(coveredPriority, async goOn => {
      if (!(await this.overlays.isPageCovered())) goOn();
    });
  }

  /** The target is a path, or what the page does itself; without one the press goes back in the history. */
  addForcedRedirection(target?: string | (() => unknown)): void {
    this.removeForcedRedirection();
    this.presses = this.platform.backButton.subscribeWithPriority(priority, async () => {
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
