import { inject } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivateFn, Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../session';
import { SoftBanFacade } from './soft-ban.facade';
import { SoftBanService } from './soft-ban.service';

/** What a route can say in its data about restricted people. */
export interface SoftBanRouteData {
  /** They are let in, and see the notice the first time. */
  softBanShowModalOnce?: boolean;
  /** They are let in, and see the notice each time. */
  softBanPermissive?: boolean;
  softBanForceRedirectToRoot?: boolean;
  /** The account types that the restriction doesn't touch here. */
  softBanExemptRoles?: string[];
  /** With "exact" each address counts as a route of its own for the notice, else all that share a pattern count as one. */
  softBanURLmatching?: 'exact' | 'pattern';
  /** Where they are sent when the app starts on this route. */
  fallbackRedirection?: string;
}

/** Keeps restricted people out of a route, or lets them in with the notice. */
export const SoftBanGuard: CanActivateFn = async route => {
  const router = inject(Router);
  const auth = inject(AuthService);
  const softBanFacade = inject(SoftBanFacade);
  const softBanService = inject(SoftBanService);
  const data = route.data as SoftBanRouteData;

  const isRestricted = await firstValueFrom(softBanFacade.isSoftBanActive$);
  const isExempt = data.softBanExemptRoles?.some(role => role.toLowerCase() === auth.getUserType());
  if (!isRestricted || isExempt) return true;

  if (data.softBanShowModalOnce) {
    const path = routePath(route, data.softBanURLmatching);
    if (await firstValueFrom(softBanFacade.canShowModal$(path))) {
      void softBanService.openSoftBanModal();
      softBanFacade.addModalShownRoute('SoftBanGuard', path);
    }
    return true;
  }
  if (data.softBanPermissive) {
    void softBanService.openSoftBanModal();
    return true;
  }
  if (data.softBanForceRedirectToRoot) return router.parseUrl('/');
  if (router.lastSuccessfulNavigation()) {
    void softBanService.openSoftBanModal();
    return false;
  }
  return router.parseUrl(data.fallbackRedirection ?? '/');
};

function routePath(route: ActivatedRouteSnapshot, matching: SoftBanRouteData['softBanURLmatching'] = 'exact'): string {
  return route.pathFromRoot
    .filter(({ url }) => url.length)
    .map(({ url, routeConfig }) => (matching === 'exact' ? url.map(({ path }) => path).join('/') : routeConfig?.path))
    .join('/');
}
