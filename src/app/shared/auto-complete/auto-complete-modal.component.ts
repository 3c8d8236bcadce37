import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  type OnInit,
  signal,
  type TemplateRef,
  viewChild,
} from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { Latest } from '@core/util/latest';
import { pause } from '@core/util/pause';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CleanSlateContainerComponent } from '../clean-slate/clean-slate-container.component';
import { ModalBackComponent } from '../modal-back/modal-back.component';
import { AutoCompleteService, type Found, SearchDataSource } from './auto-complete.service';

const longestList = 20;
const debounceMs = 250;
const focusMs = 500;
const failureTexts: Record<SearchDataSource, string> = {
  [SearchDataSource.SUBURB]: 'Could not fetch locations, please retry later.',
  [SearchDataSource.PARTNER_FUNDING_ORGANISATION]: 'An error occurred.',
};

/** A page to search and choose one record. It closes with the record, or with the one field that the opener asks for. */
@Component({
  selector: 'app-auto-complete-modal',
  imports: [
    IonButtons,
    IonContent,
    IonHeader,
    IonItem,
    IonLabel,
    IonList,
    IonSearchbar,
    IonTitle,
    IonToolbar,
    CleanSlateContainerComponent,
    ModalBackComponent,
    NgTemplateOutlet,
  ],
  templateUrl: './auto-complete-modal.component.html',
  styleUrl: './auto-complete-modal.component.scss',
})
export class AutoCompleteModalComponent implements OnInit {
  private readonly autoCompleteService = inject(AutoCompleteService);
  readonly dismiss = injectCloseOwnModal();

  readonly dataSource = input<SearchDataSource>();
  /** The field of a record that the list shows. */
  readonly displayField = input('');
  /** The field of the chosen record that the modal returns; the whole record when empty. */
  readonly valueField = input('');
  readonly placeholder = input('Search suburb, postcode');
  readonly fundingSourceCode = input('home_care_package');
  /** Searched at once. */
  readonly searchString = input<string>();
  /** Shown while the list is empty. */
  readonly projectedContent = input<TemplateRef<unknown>>();
  readonly emptyScreenOnNoRecordsOnly = input(false);
  readonly title = input('');

  private readonly latest = new Latest();
  private readonly bar = viewChild(IonSearchbar);
  private pending?: ReturnType<typeof setTimeout>;
  private lastText?: string;

  /** Absent until the first list has arrived; without records after a failure, until the next one. */
  protected readonly found = signal<{ text: string; records?: Found[] } | undefined>(undefined);
  protected readonly failure = signal('');
  protected readonly shown = computed(() => this.found()?.records?.slice(0, longestList) ?? []);
  protected readonly announcement = computed(() => {
    const count = this.found()?.records?.length;
    if (count === undefined) return '';
    return `Showing ${count} records for your search.${count ? ' Use swipe gestures to explore options.' : ''}`;
  });
  protected readonly isEmptyScreenShown = computed(
    () => !this.failure() && !this.shown().length && (!this.emptyScreenOnNoRecordsOnly() || !!this.found()?.text),
  );

  constructor() {
    effect(() => {
      const bar = this.bar();
      if (!bar) return;
      // The kit names every search bar "search text".
      void bar.getInputElement().then(field => (field.ariaLabel = this.placeholder()));
      void pause(focusMs).then(() => this.focusBar());
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.pending));
  }

  ngOnInit(): void {
    for (const name of ['dataSource', 'displayField'] as const) {
      if (!this[name]()) console.error(`'${name}' is required`);
    }
    void this.search(this.searchString() ?? '');
  }

  ionViewDidEnter(): void {
    void this.focusBar();
  }

  updateSearchResults(text: string): void {
    this.failure.set('');
    clearTimeout(this.pending);
    this.pending = setTimeout(() => void this.search(text), debounceMs);
  }

  clearAutocomplete(): void {
    this.updateSearchResults('');
  }

  selectSearchResult(record: Found): Promise<boolean> {
    return this.dismiss(this.valueField() ? fieldOf(record, this.valueField()) : record);
  }

  /** Its text before, in and after what was searched for. */
  protected partsOf(record: Found): string[] {
    const text = String((this.displayField() ? fieldOf(record, this.displayField()) : record) ?? '');
    const wanted = this.found()?.text.trim().toLowerCase() ?? '';
    const start = text.toLowerCase().indexOf(wanted);
    if (start < 0) return [text, '', ''];
    return [text.slice(0, start), text.slice(start, start + wanted.length), text.slice(start + wanted.length)];
  }

  private async search(text: string): Promise<void> {
    if (text === this.lastText) return;
    this.lastText = text;
    const source = this.dataSource() as SearchDataSource;
    const question = { searchString: text, fundingSourceCode: this.fundingSourceCode() };
    try {
      const records = await this.latest.ask(async () =>
        text ? this.autoCompleteService.search(source, question) : [],
      );
      if (!records) return;
      this.found.set({ text, records });
      this.failure.set(''); // that of an older text, which came while this one was typed
    } catch {
      // The same text is a new try, and nothing is known about what there is.
      this.lastText = undefined;
      this.found.set({ text: '' });
      this.failure.set(failureTexts[source] ?? 'An error occurred.');
    }
  }

  private async focusBar(): Promise<void> {
    await this.bar()?.setFocus();
  }
}

const fieldOf = (record: Found, field: string): unknown => (record as unknown as Record<string, unknown>)[field];
