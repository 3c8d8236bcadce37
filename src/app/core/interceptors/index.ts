import { loaderInterceptor } from './loader.interceptor';
import { nativeHttpInterceptor } from './native-http.interceptor';
import { serverUnavailableInterceptor } from './server-unavailable.interceptor';
import { tokenRefreshInterceptor } from './token-refresh.interceptor';

/** In the order in which a request passes them. */
export const interceptors = [
  tokenRefreshInterceptor,
  serverUnavailableInterceptor,
  loaderInterceptor,
  nativeHttpInterceptor,
];
