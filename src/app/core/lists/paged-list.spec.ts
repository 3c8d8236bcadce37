import { beforeEach, describe, expect, it, vi } from 'vitest';
import { type Page, PagedList } from './paged-list';

interface Row {
  id: number;
  text?: string;
}

const rows = (...ids: number[]): Row[] => ids.map(id => ({ id }));

describe('a paged list', () => {
  let answers: ((page: Page<Row> | Error) => Promise<void>)[];
  const source = vi.fn(
    (_cursor: string | null, _number: number) =>
      new Promise<Page<Row>>((resolve, reject) =>
        answers.push(async page => {
          if (page instanceof Error) reject(page);
          else resolve(page);
          await new Promise(done => setTimeout(done));
        }),
      ),
  );
  const ids = (list: PagedList<Row>) => list.list().map(({ id }) => id);

  beforeEach(() => {
    answers = [];
    source.mockClear();
  });

  it('replaces at the first page, goes on behind it, and asks for no page twice', async () => {
    const list = new PagedList<Row>(source);
    expect(list.isEmpty()).toBe(false);
    void list.load();
    await list.loadNextPage();
    await answers[0]({ rows: rows(1, 2), next: 'b', total: 3 });
    void list.loadNextPage();
    void list.loadNextPage();
    expect(source.mock.calls).toEqual([
      [null, 1],
      ['b', 2],
    ]);
    await answers[1]({ rows: rows(2, 3), next: null });
    expect(ids(list)).toEqual([1, 2, 3]);
    expect(list.nextPageAvailable()).toBe(false);
    void list.load();
    expect(ids(list)).toEqual([1, 2, 3]);
    await answers[2]({ rows: [], next: null });
    expect([ids(list), list.isEmpty(), list.loading()]).toEqual([[], true, false]);
  });

  it('tells of the pages that were asked for, and of none that only catches up', async () => {
    const onPage = vi.fn();
    const list = new PagedList<Row>(source, { onPage });
    void list.load();
    await answers[0]({ rows: rows(1), next: 'b' });
    void list.loadNextPage();
    await answers[1]({ rows: rows(2), next: null });
    void list.catchUp();
    await answers[2]({ rows: rows(1, 2, 3), next: null });
    expect(ids(list)).toEqual([1, 2, 3]);
    expect(onPage.mock.calls).toEqual([[rows(1)], [rows(2)]]);
  });

  it('says that a next page failed until a page has come', async () => {
    const list = new PagedList<Row>(source);
    void list.load();
    await answers[0]({ rows: rows(1), next: 'b' });
    const failing = list.loadNextPage().catch(() => {});
    await answers[1](new Error('offline'));
    await failing;
    expect([list.nextPageFailed(), list.nextPageAvailable(), ids(list)]).toEqual([true, true, [1]]);
    void list.loadNextPage();
    expect(list.nextPageFailed()).toBe(true);
    await answers[2]({ rows: rows(2), next: 'c' });
    expect([list.nextPageFailed(), ids(list)]).toEqual([false, [1, 2]]);
  });

  it('asks for the first page again after it failed', async () => {
    const list = new PagedList<Row>(source);
    await expect(Promise.all([list.load(), answers[0](new Error('offline'))])).rejects.toThrow('offline');
    expect([list.nextPageFailed(), list.isEmpty()]).toEqual([true, false]);
    void list.loadNextPage();
    expect(source).toHaveBeenLastCalledWith(null, 1);
    await answers[1]({ rows: rows(1), next: null });
    expect([list.nextPageFailed(), ids(list)]).toEqual([false, [1]]);
  });

  it('forgets older questions as soon as it starts anew, their failures too', async () => {
    const list = new PagedList<Row>(source);
    void list.load();
    await answers[0]({ rows: rows(1), next: 'b' });
    const overtaken = [list.loadNextPage(), list.load(), list.load()];
    await answers[3]({ rows: rows(7), next: null });
    await answers[1]({ rows: rows(2), next: 'c' });
    await answers[2](new Error('too late'));
    await Promise.all(overtaken);
    expect([ids(list), list.nextPageAvailable(), list.loading()]).toEqual([[7], false, false]);
  });

  it('keeps its rows and its place when a page fails, and asks for that page again', async () => {
    const list = new PagedList<Row>(source);
    void list.load();
    await answers[0]({ rows: rows(1), next: 'b' });
    const failed = expect(list.loadNextPage()).rejects.toThrow('no network');
    await answers[1](new Error('no network'));
    await failed;
    expect([ids(list), list.loading()]).toEqual([[1], false]);
    void list.loadNextPage();
    expect(source).toHaveBeenLastCalledWith('b', 2);
  });

  it('lets go of a pulled list in any case, and says "empty" after a failure only where it is wanted', async () => {
    for (const isEmptyAfterFailure of [false, true]) {
      answers = [];
      const list = new PagedList<Row>(source, { isEmptyAfterFailure });
      const complete = vi.fn();
      const refreshed = expect(list.refresh({ target: { complete } })).rejects.toThrow();
      await answers[0](new Error('no network'));
      await refreshed;
      expect(complete).toHaveBeenCalledTimes(1);
      expect(list.isEmpty()).toBe(isEmptyAfterFailure);
    }
  });

  it('takes older rows and live changes without doubles', async () => {
    const list = new PagedList<Row>(source, { grows: 'in front' });
    list.append({ id: 5 });
    void list.load();
    await answers[0]({ rows: rows(3, 4), next: 'b' });
    void list.loadNextPage();
    list.append({ id: 5 });
    await answers[1]({ rows: rows(1, 2, 3), next: null });
    expect(ids(list)).toEqual([1, 2, 3, 4, 5]);
    list.putInFront({ id: 5, text: 'new' });
    list.patch(4, { text: 'read' });
    list.remove(1);
    expect(list.list()).toEqual([{ id: 5, text: 'new' }, { id: 2 }, { id: 3 }, { id: 4, text: 'read' }]);
    list.reset();
    expect([ids(list), list.hasBeenLoadedAtLeastOnce(), list.nextPageAvailable()]).toEqual([[], false, false]);
  });

  it('takes the new first page in front, and goes on where it was', async () => {
    const list = new PagedList<Row>(source);
    void list.load();
    await answers[0]({ rows: rows(1, 2), next: 'b' });
    void list.loadNextPage();
    await answers[1]({ rows: rows(3, 4), next: 'c' });
    void list.renewFront();
    await answers[2]({ rows: rows(4, 1), next: 'b2' });
    expect(ids(list)).toEqual([4, 1, 2, 3]);
    void list.loadNextPage();
    expect(source).toHaveBeenLastCalledWith('c', 3);
    await answers[3]({ rows: rows(5), next: null });
    void list.renewFront();
    await answers[4]({ rows: rows(1), next: null });
    expect(ids(list)).toEqual([1]);
  });

  it('renews what comes first at once and then the rest, which stays in its place until it comes', async () => {
    const list = new PagedList<Row>(source);
    void list.load();
    await answers[0]({ rows: rows(1, 2), next: 'b' });
    void list.loadNextPage();
    await answers[1]({ rows: rows(3, 4), next: 'c' });

    const renewal = list.renew();
    expect(source).toHaveBeenLastCalledWith(null, 1, 4);
    await answers[2]({ rows: rows(1, 3), next: 'b2' });
    expect(ids(list)).toEqual([1, 3, 4]);
    expect(source).toHaveBeenLastCalledWith('b2', 2, 2);
    await answers[3]({ rows: rows(4, 5), next: 'c2' });
    await renewal;
    expect([ids(list), list.loading()]).toEqual([[1, 3, 4, 5], false]);
    void list.loadNextPage();
    expect(source).toHaveBeenLastCalledWith('c2', 3);
    await answers[4]({ rows: rows(6), next: null });

    // A source that can gives all of them in one answer.
    void list.renew();
    await answers[5]({ rows: rows(0, 1, 3, 4, 5), next: 'd' });
    expect([ids(list), list.nextPageAvailable(), answers.length]).toEqual([[0, 1, 3, 4, 5], true, 6]);

    // What fails, or is overtaken, asks for no more and leaves the rest as it is.
    const failing = list.renew();
    await answers[6]({ rows: rows(9), next: 'b' });
    await Promise.all([expect(failing).rejects.toThrow('broken'), answers[7](new Error('broken'))]);
    expect([ids(list), list.loading()]).toEqual([[9, 1, 3, 4, 5], false]);
    void list.renew();
    void list.load();
    await answers[8]({ rows: rows(7), next: 'b' });
    await answers[9]({ rows: rows(8), next: null });
    expect([ids(list), answers.length]).toEqual([[8], 10]);
  });
});
