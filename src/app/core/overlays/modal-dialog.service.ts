import { inject, Service } from '@angular/core';
import { filter, from, type Observable, pairwise, ReplaySubject, switchMap, takeUntil } from 'rxjs';
import { type FeatureFlagAttributes, FeatureFlagFacade } from '../flags/feature-flag.facade';
import { AuthService } from '../session';
import { pause } from '../util/pause';
import type { InputsOf } from './own-modal';
import {
  type AlertOptions,
  type Dismissal,
  type Ending,
  type ModalOptions,
  OverlaysService,
  type Patience,
  takenAway,
} from './overlays.service';

interface FlagsFirst {
  /** Asked for before the dialog opens, which gets their values as `featureFlags`. */
  resolveFeatureFlags?: { featureKeys?: string[]; attributes?: FeatureFlagAttributes };
}

type QueuedModal<Dialog> = Omit<ModalOptions<Dialog>, 'componentProps'> & {
  componentProps?: unknown extends Dialog ? object : InputsOf<Dialog> & FlagsFirst;
};

export type DialogOptions<Dialog = unknown> = QueuedModal<Dialog> | AlertOptions;

interface Entry {
  options: DialogOptions;
  key?: string;
  isWanted: () => boolean;
  result: ReplaySubject<Dismissal>;
}

interface Queue {
  waiting: Entry[];
  /** The entry that is open, or whose pause is running. */
  current?: Entry;
}

const pauseMs = 500;

/** Dialogs that are opened from different places of the app wait for one another here, so that none lies on another, nor on an alert. */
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
   * most one of its kind: while that waits or is open, asking again only gives its result. What belongs to a page names by
   * `isWanted` the moments at which that is on top, and opens at no other. What the person has not closed has no result.
   */
  addDialogToQueue<Result = never, Dialog = unknown>(
    options: DialogOptions<Dialog>,
    key?: string,
    isWanted = () => true,
  ): Observable<Dismissal<Ending<Result, Dialog>>> {
    const { current, waiting } = this.queue;
    const standing = key && [current, ...waiting].find(entry => entry?.key === key);
    if (standing) return standing.result as Observable<Dismissal<Ending<Result, Dialog>>>;
    const entry: Entry = { options, key, isWanted, result: new ReplaySubject(1) };
    this.queue.waiting.push(entry);
    if (!this.queue.current) void this.work(this.queue);
    return entry.result as Observable<Dismissal<Ending<Result, Dialog>>>;
  }

  /** Opens the dialog at once, over whatever is open. */
  openDialog<Result = never, Dialog = unknown>(
    options: DialogOptions<Dialog>,
  ): Observable<Dismissal<Ending<Result, Dialog>>> {
    const result = new ReplaySubject<Dismissal<Ending<Result, Dialog>>>(1);
    from(this.prepare(options))
      .pipe(
        takeUntil(this.signOuts$),
        switchMap(ready => this.open<Ending<Result, Dialog>>(ready)),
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
      const entry = queue.current;
      const { options, result } = entry;
      try {
        const ready = await this.prepare(options);
        const dismissal = await this.open(ready, { isWanted: () => queue === this.queue && entry.isWanted() });
        delete entry.key; // who asks again from now on, be it during the pause, wants another one
        if (dismissal.role !== takenAway) result.next(dismissal);
        result.complete();
      } catch (error) {
        console.error('A dialog could not be opened:', error); // not every caller listens
        result.error(error);
      }
      await pause(pauseMs);
    }
  }

  private async open<Result>(options: DialogOptions, patience?: Patience): Promise<Dismissal<Result>> {
    const isModal = 'component' in options;
    const overlay = isModal
      ? await this.overlays.modal(options, patience)
      : await this.overlays.alert(options, patience);
    return overlay.closed as Promise<Dismissal<Result>>;
  }

  /** A modal that names its feature flags gets their values, whatever these are. */
  private async prepare(options: DialogOptions): Promise<DialogOptions> {
    if (!('component' in options)) return options;
    const { resolveFeatureFlags, ...componentProps } = (options.componentProps ?? {}) as FlagsFirst;
    if (!resolveFeatureFlags?.featureKeys) return options;
    const { featureKeys, attributes } = resolveFeatureFlags;
    const featureFlags = await this.featureFlagFacade.isFeatureEnabled(featureKeys, attributes);
    const props: object = { ...componentProps, featureFlags };
    return { ...options, componentProps: props };
  }
}
