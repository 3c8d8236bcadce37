export type { AuthUser } from './auth-user';
export { AuthService, SessionEndedError } from './auth.service';
export { forgetAtSignOut } from './forget-at-sign-out';
export { injectReloadLuggage } from './reload-luggage';
export { injectSaveWhenLeft } from './save-when-left';
