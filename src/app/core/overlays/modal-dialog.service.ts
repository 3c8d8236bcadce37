import { inject, Service } from '@angular/core';
import { filter, from, type Observable, pairwise, ReplaySubject, switchMap, takeUntil } from 'rxjs';
import { type FeatureFlagAttributes, FeatureFlagFacade } from '../flags/feature-flag.facade';
import { AuthService } from '../session';
import { pause } from '../util/pause';
import { type AlertOptions, type Dismissal, type ModalOptions, OverlaysService } from './overlays.service';

export type DialogOptions = ModalOptions | AlertOptions;

interface Entry {
  options: DialogOptions;
  key?: string;
  result: ReplaySubject<Dismissal>;
}

interface Queue {
  waiting: Entry[];
  /** The entry that is open, or whose pause is running. */
  current?: Entry;
}

const pauseMs = 500;

/** Dialogs that are opened from different places of the app wait for one another here, so that none lies on another. */
@Service()
export class ModalDialogService {
  private readonly overlays = inject(OverlaysService);
  private readonly featureFlagFacade = inject(FeatureFlagFacade);
  private readonly signOuts$ = inject(AuthService).isUserLoggedIn$.pipe(
    pairwise(),
    filter(([wasLoggedIn, isLoggedIn]) => wasLoggedIn && !isLoggedIn),
  );
  private queue: Queue = { waiting: [] };

  constructor() {
    // What one person was shown, or was about to see, is not for the next on this phone.
    this.signOuts$.subscribe(() => {
      this.emptyDialogQueue();
      void this.overlays.uncoverPages();
    });
  }

  /**
   * Opens the dialog when its turn comes. The stream gives its result at the moment of closing. With a key there is at
   * most one of its kind: while that waits or is open, asking again only gives its result.
   */
  addDialogToQueue<Result = unknown>(options: DialogOptions, key?: string): Observable<Dismissal<Result>> {
    const { current, waiting } = this.queue;
    const standing = key && [current, ...waiting].find(entry => entry?.key === key);
    if (standing) return standing.result as Observable<Dismissal<Result>>;
    const entry: Entry = { options, key, result: new ReplaySubject(1) };
    this.queue.waiting.push(entry);
    if (!this.queue.current) void this.work(this.queue);
    return entry.result as Observable<Dismissal<Result>>;
  }

  /** Opens the dialog at once, over whatever is open. */
  openDialog<Result = unknown>(options: DialogOptions): Observable<Dismissal<Result>> {
    const result = new ReplaySubject<Dismissal<Result>>(1);
    from(this.prepare(options))
      .pipe(
        takeUntil(this.signOuts$),
        switchMap(ready => this.open<Result>(ready)),
      )
      .subscribe(result);
    return result;
  }

  /** Drops the dialogs that wait. The open one stays, but its caller hears no more of it. */
  emptyDialogQueue(): void {
    const { waiting, current } = this.queue;
    this.queue = { waiting: [] };
    for (const { result } of [...waiting.splice(0), ...(current ? [current] : [])]) result.complete();
  }

  async dismissAll(): Promise<void> {
    this.emptyDialogQueue();
    await this.overlays.closeModal();
    await this.overlays.closeTopAlert();
  }

  private async work(queue: Queue): Promise<void> {
    while ((queue.current = queue.waiting.shift())) {
      const { options, result } = queue.current;
      try {
        const ready = await this.prepare(options);
        if (queue !== this.queue) return; // dropped before it was there to see
        result.next(await this.open(ready));
        result.complete();
      } catch (error) {
        console.error('A dialog could not be opened:', error); // not every caller listens
        result.error(error);
      }
      await pause(pauseMs);
      await this.overlays.alertsRead(); // such as one that tells why the last dialog failed
    }
  }

  private async open<Result>(options: DialogOptions): Promise<Dismissal<Result>> {
    const overlay =
      'component' in options ? await this.overlays.modal<Result>(options) : await this.overlays.alert<Result>(options);
    return overlay.closed;
  }

  /** Fetches what the dialog needs. A modal that names its feature flags gets their values, whatever these are. */
  private async prepare(options: DialogOptions): Promise<DialogOptions> {
    await this.overlays.load();
    if (!('component' in options)) return options;
    const { resolveFeatureFlags, ...componentProps } = (options.componentProps ?? {}) as {
      resolveFeatureFlags?: { featureKeys?: string[]; attributes?: FeatureFlagAttributes };
    };
    if (!resolveFeatureFlags?.featureKeys) return options;
    const { featureKeys, attributes } = resolveFeatureFlags;
    const featureFlags = await this.featureFlagFacade.isFeatureEnabled(featureKeys, attributes);
    return { ...options, componentProps: { ...componentProps, featureFlags } };
  }
}
