import { fromBase64 } from '../util/base64';

/** The session as the back end's token tells it. */
export interface AuthUser {
  /** Seconds since 1970. */
  exp: number;
  custom: {
    /** The bearer token of requests. */
    authentication_token: string;
    /** The long-lived token that renews it. */
    access_token: string;
    account_type: string;
    user_uid: string;
    user_uuid: string;
    id: string | number;
    email: string;
    name?: string;
    avatar?: string;
    suburb?: string;
    post_code_geo_id?: string | number;
    approved?: boolean;
    first_mobile_login?: boolean;
  };
}

/** Reads the middle part of a token. The back end checks the signature, the app only reads. */
export function decodeToken(token: string): AuthUser {
  const [, payload = ''] = token.split('.');
  const text = new TextDecoder().decode(fromBase64(payload.replace(/-/g, '+').replace(/_/g, '/')));
  return JSON.parse(text) as AuthUser;
}
