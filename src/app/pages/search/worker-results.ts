import { computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { getGraphQlError } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { connectionPage, PagedList } from '@core/lists/paged-list';
import { partByPart } from '@core/lists/part-by-part';
import { SoftBanService } from '@core/soft-ban/soft-ban.service';
import { Latest } from '@core/util/latest';
import { ShortlistService } from '@domains/shortlist/shortlist.service';
import type { FoundWorker, NamedWorkerConnection } from '@domains/workers/profile-search.service';
import { NavController } from '@ionic/angular/nav-controller';
import { filter } from 'rxjs';

/**
 * What a search for workers has found so far. It belongs to one screen: it shows every change of the shortlist, tells the
 * person when a page fails, and sends them home when their account becomes restricted.
 */
export class WorkerResults {
  private readonly overlays = inject(OverlaysService);
  private readonly pages: PagedList<FoundWorker>;
  private readonly searches = new Latest();
  /** The last search failed: the pages that follow the list would answer another question. */
  private readonly isOutdated = signal(false);

  /** What is drawn of the list by now. */
  readonly drawn;
  readonly total;
  readonly loading;
  readonly isEmpty;
  readonly nextPageFailed = computed(() => !this.isOutdated() && this.pages.nextPageFailed());
  readonly nextPageAvailable = computed(() => !this.isOutdated() && this.pages.nextPageAvailable());

  constructor(search: (after: string | null) => Promise<NamedWorkerConnection>) {
    this.pages = new PagedList(async after => connectionPage(await search(after)), { isEmptyAfterFailure: true });
    ({ total: this.total, loading: this.loading, isEmpty: this.isEmpty } = this.pages);
    this.drawn = partByPart(this.pages.list);

    const navController = inject(NavController);
    inject(ShortlistService)
      .changes.all$.pipe(takeUntilDestroyed())
      .subscribe(({ id, isShortlisted }) => this.pages.patch(id, { clientFields: { shortlisted: isShortlisted } }));
    inject(SoftBanService)
      .isSoftBanActive$.pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe(() => void navController.navigateRoot('/'));
  }

  /** Starts anew. True when the list is now that of this search: it may have failed, or a newer one taken its place. */
  async search(): Promise<boolean> {
    try {
      const isNewest = await this.searches.ask(async () => {
        await this.pages.load();
        return true;
      });
      if (isNewest) this.isOutdated.set(false);
      return !!isNewest;
    } catch (failure) {
      this.isOutdated.set(true);
      void this.tell(failure);
      return false;
    }
  }

  async loadNextPage(): Promise<void> {
    await this.pages.loadNextPage().catch(failure => this.tell(failure));
  }

  private tell(failure: unknown): Promise<void> {
    return this.overlays.tellFailure(failure, { header: getGraphQlError(failure) });
  }
}
