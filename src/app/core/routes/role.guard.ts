import { inject } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivateFn, Router } from '@angular/router';
import { AuthService } from '../session';

export interface RoleRoute {
  /** An account type. */
  role: string;
  /** Where its people go. ":id" and the like stand for the values of the route that was asked for. */
  route: string;
}

/** Sends everybody to the screen of their account type, with the question that the address held. */
export const roleGuard: CanActivateFn = route => {
  const type = inject(AuthService).getUser()?.custom.account_type?.toLowerCase();
  const own = (route.data['roleRoutes'] as RoleRoute[]).find(({ role }) => role.toLowerCase() === type);
  return !own || inject(Router).createUrlTree(addParams(own.route, route), { queryParams: route.queryParams });
};

const addParams = (path: string, { params }: ActivatedRouteSnapshot) => [
  '/',
  ...path.split('/').map(part => (part.startsWith(':') ? ((params[part.slice(1)] as string) ?? part) : part)),
];
