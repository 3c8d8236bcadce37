import { Location } from '@angular/common';
import { inject, Service } from '@angular/core';
import { NavigationStart, RedirectCommand, Router, UrlSerializer } from '@angular/router';
import { type AnimationOptions, NavController, type NavigationOptions } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';

/** Travels with a navigation whose page becomes the only one. */
class RootMark {
  constructor(readonly options: AnimationOptions = {}) {}
}

/** A guard's answer: another page, with none below it. */
export const redirectRoot = (router: Router, path: string) =>
  new RedirectCommand(router.parseUrl(path), { info: new RootMark() });

/**
 * The kit forgets that a page is to be the only one when its navigation cancels another, as one does that starts in a
 * guard. The pages of an ended session would live on below the login screen, for the next person to find.
 */
@Service()
export class RootNavController extends NavController {
  constructor() {
    const router = inject(Router);
    super(inject(Platform), inject(Location), inject(UrlSerializer), router);
    router.events.subscribe(event => {
      const mark = event instanceof NavigationStart && router.currentNavigation()?.extras.info;
      if (!(mark instanceof RootMark)) return;
      const { animated, animationDirection, animation } = mark.options;
      this.setDirection('root', animated, animationDirection, animation);
    });
  }

  override navigateRoot(url: Parameters<NavController['navigateRoot']>[0], options?: NavigationOptions) {
    return super.navigateRoot(url, { ...options, info: new RootMark(options) });
  }
}
