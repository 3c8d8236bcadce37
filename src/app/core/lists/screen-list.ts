import { inject } from '@angular/core';
import type { Text } from '../overlays/markup';
import { OverlaysService } from '../overlays/overlays.service';
import { PagedList, type PageSource } from './paged-list';

interface ScreenListOptions<Row> {
  idOf?: (row: Row) => unknown;
  /** In place of the common words for a page that fails. */
  words?: Text;
}

/** A paged list that belongs to one screen: the person learns when a page fails, and what is pulled down starts empty. */
export class ScreenList<Row> extends PagedList<Row> {
  private readonly overlays = inject(OverlaysService);
  private readonly words?: Text;

  constructor(source: PageSource<Row>, { words, ...options }: ScreenListOptions<Row> = {}) {
    super(source, options);
    this.words = words;
  }

  /** Starts anew; false when that failed, and the list is what it was. */
  async open(): Promise<boolean> {
    return this.told(() => this.load());
  }

  override async loadNextPage(): Promise<void> {
    await this.told(() => super.loadNextPage());
  }

  override async refresh(pull?: { target: { complete(): unknown } }): Promise<void> {
    this.reset();
    await this.open();
    pull?.target.complete();
  }

  /** Whoever removes the last row in sight sees those that follow. */
  override remove(id: unknown): void {
    super.remove(id);
    if (!this.list().length) void this.loadNextPage();
  }

  private async told(work: () => Promise<void>): Promise<boolean> {
    try {
      await work();
      return true;
    } catch (failure) {
      await this.overlays.tellFailure(failure, this.words);
      return false;
    }
  }
}
