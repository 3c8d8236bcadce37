/*
 * Drives the search modal through a host component, with a mocked search service and fake timers,
 * so that the typing pause and slow answers pass without real waiting. `open` builds the page and
 * returns helpers: `type` hands a text to the modal and moves the clock on, while `items` and
 * `asked` read the rendered list and the texts that reached the service. The default mock puts the
 * searched text into its records, so a list tells which question it answers.
 */
import { Component, signal, type TemplateRef, viewChild } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { putModalAround } from '@core/overlays/modal.fixture';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AutoCompleteModalComponent } from './auto-complete-modal.component';
import { AutoCompleteService, SearchDataSource } from './auto-complete.service';

@Component({
  imports: [AutoCompleteModalComponent],
  template: `
    <ng-template #hint>Nothing here</ng-template>
    <app-auto-complete-modal
      displayField="address"
      [dataSource]="source"
      [valueField]="valueField()"
      [searchString]="searchString()"
      [projectedContent]="hasContent() ? template() : undefined"
      [emptyScreenOnNoRecordsOnly]="onlyWithoutRecords()"
    />
  `,
})
class HostComponent {
  readonly source = SearchDataSource.SUBURB;
  readonly valueField = signal('');
  readonly searchString = signal<string | undefined>(undefined);
  readonly onlyWithoutRecords = signal(false);
  readonly hasContent = signal(true);
  readonly template = viewChild.required<TemplateRef<unknown>>('hint');
  readonly modal = viewChild.required(AutoCompleteModalComponent);
}

/**
 * The index serves as id too: `suburbs(2, 'Perth')` gives "Perth 0" with id "0" and "Perth 1" with
 * id "1".
 */
const suburbs = (count: number, name = 'Suburb') =>
  Array.from({ length: count }, (_, index) => ({ address: `${name} ${index}`, post_code_geo_id: `${index}` }));

describe('AutoCompleteModalComponent', () => {
  const search = vi.fn();
  const closeModal = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    // Clears the calls and the answers that an earlier test set, so the default answer has to be
    // given after it.
    vi.resetAllMocks();
    search.mockImplementation(async (_, { searchString }) => suburbs(2, searchString));
    TestBed.configureTestingModule({
      providers: [{ provide: AutoCompleteService, useValue: { search } }],
    });
  });
  afterEach(() => vi.useRealTimers());

  async function open(
    settings: Partial<Record<'valueField' | 'searchString', string>> = {},
    onlyWithoutRecords = false,
  ) {
    const fixture = TestBed.createComponent(HostComponent);
    putModalAround(fixture, closeModal);
    // The modal reads `searchString` once, in ngOnInit, so the inputs are set before the first
    // detectChanges.
    fixture.componentInstance.valueField.set(settings.valueField ?? '');
    fixture.componentInstance.searchString.set(settings.searchString);
    fixture.componentInstance.onlyWithoutRecords.set(onlyWithoutRecords);
    // The async variant also lets promises settle between timers, so an answer is in place before
    // the page is rendered again. With 0 it only lets through what is already due.
    const wait = async (ms = 0) => {
      await vi.advanceTimersByTimeAsync(ms);
      fixture.detectChanges();
    };
    fixture.detectChanges();
    await wait();
    const page: HTMLElement = fixture.nativeElement;
    return {
      page,
      host: fixture.componentInstance,
      modal: fixture.componentInstance.modal(),
      wait,
      // The default wait equals the modal's typing pause of 250 ms, so the search starts. A
      // shorter one leaves it pending, for the next text to replace.
      type: async (text: string, ms = 250) => {
        fixture.componentInstance.modal().updateSearchResults(text);
        await wait(ms);
      },
      items: () => [...page.querySelectorAll('ion-item')].map(item => item.textContent?.trim()),
      asked: () => search.mock.calls.map(([, { searchString }]) => searchString),
    };
  }

  it('searches when the typing pauses, and asks the same text only once', async () => {
    const { type, asked, items } = await open();
    // 100 ms is less than the pause, so "Syd" is replaced by "Sydn" before it is asked.
    await type('Syd', 100);
    await type('Sydn');
    expect(asked()).toEqual(['Sydn']);
    // Going back to "Sydn" within the pause ends on the text asked last, which the modal doesn't
    // ask again.
    await type('Syd', 100);
    await type('Sydn');
    expect(asked()).toEqual(['Sydn']);
    // An empty text empties the list without a call to the service.
    await type('');
    expect(items()).toEqual([]);
    expect(asked()).toEqual(['Sydn']);
  });

  it('searches the text that it is opened with at once, and shows its page with the first list', async () => {
    // setTimeout passes its third argument on to `done`, so the promise gives 25 records after 100
    // ms.
    search.mockImplementation(() => new Promise(done => setTimeout(done, 100, suburbs(25))));
    const { page, wait, items } = await open({ searchString: '2000' });
    expect(page.querySelector('ion-searchbar')).toBeNull();
    await wait(100);
    // The list stops at 20 records, while the announcement counts all 25.
    expect(items()).toHaveLength(20);
    expect(page.querySelector('[aria-live]')?.textContent).toBe(
      'Showing 25 records for your search. Use swipe gestures to explore options.',
    );
  });

  it('drops the answer to an older text', async () => {
    // "a" is asked at 250 ms and answered at 1150, "ab" is asked at 500 and answered at 510. The
    // late answer must not replace the newer list.
    search.mockImplementation(
      (_, { searchString }) =>
        new Promise(done => setTimeout(done, searchString === 'a' ? 900 : 10, suburbs(1, searchString))),
    );
    const { type, wait, items } = await open();
    await type('a');
    await type('ab');
    await wait(1000);
    expect(items()).toEqual(['ab 0']);
  });

  it('says that a search failed, and goes on with the next text or the same one', async () => {
    const { page, type, items } = await open({}, true);
    await type('Perth');
    // Only the next call fails; later ones get the default answer again.
    search.mockRejectedValueOnce({ errors: [] });
    await type('Perth W');
    const failure = () => page.querySelector('[role=alert]')?.textContent;
    expect([failure(), items()]).toEqual(['Could not fetch locations, please retry later.', []]);
    expect(page.textContent).not.toContain('Nothing here');
    // Without a wait this shows the state between typing and searching: the failure is gone, but
    // there are no records to announce and no searched text that would bring up the hint.
    await type('Perth W', 0);
    const told = () => page.querySelector('[aria-live]')!.textContent;
    expect([failure(), told()]).toEqual([undefined, '']);
    expect(page.textContent).not.toContain('Nothing here');
    // A failure makes the modal forget its last text, so the same one is asked again.
    await type('Perth W');
    expect(items()).toEqual(['Perth W 0', 'Perth W 1']);
    expect(told()).toContain('Showing 2 records');
  });

  it('forgets a failure that came while the next text was typed', async () => {
    const { page, type, items, wait } = await open();
    // "Pert" is asked at 250 ms and fails at 350, when "Perth" has been pending for 100 ms. The
    // remaining 150 ms start the search for "Perth", and its answer has to clear the alert.
    search.mockImplementationOnce(() => new Promise((_, fail) => setTimeout(fail, 100)));
    await type('Pert');
    await type('Perth', 100);
    expect(page.querySelector('[role=alert]')).not.toBeNull();
    await wait(150);
    expect([page.querySelector('[role=alert]'), items().length]).toEqual([null, 2]);
  });

  // The three values stand for the page before a search, with records, and after a search that
  // found none. With the setting on, the first is false, as no text has been searched for yet.
  it.each([
    [false, [true, false, true]],
    [true, [false, false, true]],
  ])(
    'shows the given content while the list is empty (only without records: %s)',
    async (onlyWithoutRecords, shown) => {
      const { page, type } = await open({}, onlyWithoutRecords);
      const isShown = () => page.textContent!.includes('Nothing here');
      const before = isShown();
      await type('Perth');
      const withRecords = isShown();
      search.mockResolvedValue([]);
      await type('Perthx');
      expect([before, withRecords, isShown()]).toEqual(shown);
    },
  );

  it('says itself that nothing was found, when it is given nothing to show then', async () => {
    const { host, page, type } = await open();
    host.hasContent.set(false);
    search.mockResolvedValue([]);
    const isSaid = () => page.textContent!.includes('No results found');
    // The modal was opened with an empty text, so this one starts no search, and an empty list
    // alone must not count as nothing found.
    await type('');
    expect(isSaid()).toBe(false);
    await type('Perthx');
    expect(isSaid()).toBe(true);
  });

  // An empty field name returns the whole record; otherwise only that field's value is handed
  // over.
  it.each([
    ['', { address: 'Perth 1', post_code_geo_id: '1' }],
    ['post_code_geo_id', '1'],
  ])('closes with the chosen record or its field "%s"', async (valueField, result) => {
    const { page, type } = await open({ valueField });
    await type('Perth');
    // Index 1 is the second item, "Perth 1", so a modal that always took the first record would
    // fail here.
    page.querySelectorAll<HTMLElement>('ion-item')[1]!.click();
    expect(closeModal).toHaveBeenCalledWith(result);
  });
});
