export type { AuthUser } from './auth-user';
export { AuthService, SessionEndedError } from './auth.service';
