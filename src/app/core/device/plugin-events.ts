import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** A plugin's events. It is asked for them only while somebody listens. */
export function events<Event>(
  listen: (emit: (event: Event) => void) => Promise<PluginListenerHandle>,
): Observable<Event> {
  return new Observable(observer => {
    const listener = listen(event => observer.next(event));
    return () => void listener.then(({ remove }) => remove());
  });
}
