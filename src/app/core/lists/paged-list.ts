import { computed, signal } from '@angular/core';
import { describeFailure } from '../api';
import { Latest } from '../util/latest';

export interface Page<Row, Cursor = string> {
  rows: Row[];
  /** Where the next page starts: a cursor, a page's number or a query object; null after the last page. */
  next: Cursor | null;
  /** How many rows there are on all pages, where the source tells. */
  total?: number;
}

/**
 * Reads one page. The first one is number 1 and has no cursor. A list that is read anew names how many rows it would like at
 * once: a source that can give them saves many questions.
 */
export type PageSource<Row, Cursor = string> = (
  cursor: Cursor | null,
  number: number,
  size?: number,
) => Promise<Page<Row, Cursor>>;

const renewedAtOnce = 100;

interface PagedListOptions<Row> {
  idOf?: (row: Row) => unknown;
  /** Where the rows of a later page go: the older messages of a chat go in front. */
  grows?: 'behind' | 'in front';
  /** Says "nothing found" also after a first page that failed. */
  isEmptyAfterFailure?: boolean;
  /** Hears of the rows of each page that was asked for, and not of those that only catch up. */
  onPage?: (rows: Row[]) => void;
}

interface Answer<Row, Cursor> extends Page<Row, Cursor> {
  /** How many pages it holds. */
  number?: number;
}

/** The gesture of pulling a list down. */
interface Pull {
  target: { complete(): unknown };
}

/** A page as most queries answer it. */
export const connectionPage = <Row>(connection: {
  nodes: Row[];
  totalCount?: number;
  pageInfo: { endCursor: string | null; hasNextPage: boolean };
}): Page<Row> => ({
  rows: connection.nodes,
  next: connection.pageInfo.hasNextPage ? connection.pageInfo.endCursor : null,
  total: connection.totalCount,
});

/** A page of a list whose end is told by the number of all its rows. */
export const countedPage = <Row>(
  connection: { nodes: Row[]; totalCount: number; pageInfo: { endCursor: string | null } },
  number: number,
  size: number,
): Page<Row> => ({
  rows: connection.nodes,
  next: connection.totalCount > number * size ? connection.pageInfo.endCursor : null,
  total: connection.totalCount,
});

/**
 * A list that is read page by page. `load` starts anew, also for another search or filter: from then on no earlier
 * question counts. Loading rejects when its page fails, and the list stays as it was.
 */
export class PagedList<Row, Cursor = string> {
  private readonly rows = signal<Row[]>([]);
  private readonly isLoading = signal(false);
  private readonly hasLoaded = signal(false);
  private readonly count = signal(0);
  private readonly next = signal<Cursor | null>(null);
  private readonly hasNextPageFailed = signal(false);
  private readonly latest = new Latest();
  private pages = 0;

  readonly list = this.rows.asReadonly();
  readonly loading = this.isLoading.asReadonly();
  readonly hasBeenLoadedAtLeastOnce = this.hasLoaded.asReadonly();
  readonly total = this.count.asReadonly();
  readonly nextPageAvailable = computed(() => this.next() !== null);
  /**
   * Also the first one, while there is nothing to see. Until a page has come again: lists then wait for the person, or
   * they would ask without end.
   */
  readonly nextPageFailed = this.hasNextPageFailed.asReadonly();
  /** The moment for an empty state. */
  readonly isEmpty = computed(() => this.hasLoaded() && !this.isLoading() && !this.rows().length);

  constructor(
    private readonly source: PageSource<Row, Cursor>,
    private readonly options: PagedListOptions<Row> = {},
  ) {}

  async load(): Promise<void> {
    await this.read(1, () => this.source(null, 1), this.options.onPage);
  }

  /** Reads all rows anew. What comes first shows first, and the rest stays until it comes: people keep their place. */
  async renew(): Promise<void> {
    const wanted = this.rows().length;
    let renewed: Row[] = [];
    let cursor: Cursor | null = null;
    let isGoingOn = true;
    for (let number = 1; isGoingOn; number++) {
      const isAnswered = await this.read(1, async () => {
        const size = Math.min(wanted - renewed.length, renewedAtOnce);
        const page = await this.source(cursor, number, size);
        renewed = [...renewed, ...this.without(renewed, page.rows)];
        cursor = page.next;
        isGoingOn = cursor !== null && renewed.length < wanted;
        if (!isGoingOn) return { ...page, rows: renewed, number };
        const rest = this.without(renewed, this.rows().slice(renewed.length));
        return { ...page, rows: [...renewed, ...rest], next: this.next(), number: this.pages };
      });
      if (!isAnswered) return;
    }
  }

  /** Reads the first page anew and keeps what lies behind it: for lists whose last changed row comes first. */
  async renewFront(): Promise<void> {
    await this.read(1, async () => {
      const page = await this.source(null, 1);
      if (this.pages < 2 || page.next === null) return page;
      const rows = [...page.rows, ...this.without(page.rows, this.rows())];
      return { ...page, rows, next: this.next(), number: this.pages };
    });
  }

  /** Brings in what has changed elsewhere. Nobody asked for it, so nobody is told when that fails. */
  async catchUp(): Promise<void> {
    // What is on its way may have been asked for too early.
    if (!this.hasLoaded() && !this.isLoading()) return;
    await this.renew().catch(failure => console.error('The list could not catch up:', describeFailure(failure)));
  }

  /** Does nothing while a page is on its way, or after the last one. */
  async loadNextPage(): Promise<void> {
    if (this.isLoading()) return;
    if (!this.hasLoaded() && this.hasNextPageFailed()) return this.load();
    const next = this.next();
    const number = this.pages + 1;
    if (next !== null) await this.read(number, () => this.source(next, number), this.options.onPage);
  }

  /** Loads anew and lets go of the pulled list, however that ends. */
  async refresh(pull?: Pull): Promise<void> {
    try {
      await this.load();
    } finally {
      pull?.target.complete();
    }
  }

  /** Empties the list and forgets what is on its way, as before the first load. */
  reset(): void {
    this.latest.drop();
    this.pages = 0;
    this.rows.set([]);
    this.next.set(null);
    this.count.set(0);
    this.hasLoaded.set(false);
    this.hasNextPageFailed.set(false);
    this.isLoading.set(false);
  }

  remove(id: unknown): void {
    this.rows.update(rows => rows.filter(row => this.idOf(row) !== id));
  }

  patch(id: unknown, changes: Partial<Row>): void {
    this.rows.update(rows => rows.map(row => (this.idOf(row) === id ? { ...row, ...changes } : row)));
  }

  // A row that comes again takes its new place and content, so that none stands in the list twice.

  putInFront(...rows: Row[]): void {
    this.rows.update(known => [...rows, ...this.without(rows, known)]);
  }

  append(...rows: Row[]): void {
    this.rows.update(known => [...this.without(rows, known), ...rows]);
  }

  /** False when a newer question has overtaken this one. */
  private async read(
    first: number,
    ask: () => Promise<Answer<Row, Cursor>>,
    onPage?: (rows: Row[]) => void,
  ): Promise<boolean> {
    this.isLoading.set(true);
    let page: Answer<Row, Cursor> | undefined;
    try {
      page = await this.latest.ask(ask);
    } catch (failure) {
      this.isLoading.set(false);
      if (this.options.isEmptyAfterFailure) this.hasLoaded.set(true);
      if (first > 1 || !this.hasLoaded()) this.hasNextPageFailed.set(true);
      throw failure;
    }
    if (!page) return false;
    const { rows, next, total, number = first } = page;
    if (first === 1) this.rows.set(rows);
    else if (this.options.grows === 'in front') this.putInFront(...rows);
    else this.append(...rows);
    this.pages = number;
    this.next.set(next);
    this.count.set(total ?? 0);
    this.hasLoaded.set(true);
    this.hasNextPageFailed.set(false);
    this.isLoading.set(false);
    onPage?.(rows);
    return true;
  }

  private without(gone: Row[], rows: Row[]): Row[] {
    const ids = new Set(gone.map(row => this.idOf(row)));
    return rows.filter(row => !ids.has(this.idOf(row)));
  }

  private idOf(row: Row): unknown {
    return this.options.idOf ? this.options.idOf(row) : ((row as { id?: unknown }).id ?? row);
  }
}
