import { type AfterViewInit, Component, ElementRef, inject, input, output, viewChild } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { AutoCompleteModalComponent } from './auto-complete-modal.component';
import { SearchDataSource, type Suburb } from './auto-complete.service';

/** A suburb as forms keep it: its text for show, and the id that counts. */
export interface SuburbChoice {
  txt: string;
  idx: string;
}

/** A field for a suburb, which is chosen on a search page. Typing into it opens that page with what was typed. */
@Component({
  selector: 'app-suburb-selector-modal-input',
  imports: [IonSearchbar],
  template: `
    <ion-searchbar
      #field
      placeholder="Search suburb, postcode"
      searchIcon="zv-lookup"
      showClearButton="never"
      [class.required]="isRequired()"
      [class.asInput]="asInput()"
      [value]="suburb()"
      (click)="showSuburbModel()"
      (keydown)="onKey($event)"
    />
  `,
  styleUrl: './suburb-selector-modal-input.component.scss',
})
export class SuburbSelectorModalInputComponent implements AfterViewInit {
  private readonly overlays = inject(OverlaysService);
  private readonly opening = new SingleFlight();
  private readonly field = viewChild.required('field', { read: ElementRef<HTMLIonSearchbarElement> });

  /** What the field shows. */
  readonly suburb = input<string | null>();
  readonly isRequired = input(false);
  /** The look of a text field, inside a labelled frame. */
  readonly asInput = input(false);
  /** `updated` carries the whole record in place of the choice. */
  readonly originalForm = input(false);
  /** The field of the record that becomes the choice's text. */
  readonly displayField = input<keyof Suburb>('suburb');
  readonly title = input('');
  readonly updated = output<SuburbChoice & Suburb>();

  /** The kit's search bar can't be read-only, and keeps the name that its frame gives it to itself. */
  async ngAfterViewInit(): Promise<void> {
    const bar = this.field().nativeElement;
    const input = await bar.getInputElement();
    bar.role = 'group'; // it searches nothing itself: that is done on the page that it opens
    input.readOnly = true;
    input.ariaHasPopup = 'dialog';
    input.ariaLabel = bar.ariaLabel ?? 'Suburb';
  }

  showSuburbModel(searchString = ''): Promise<void> {
    return this.opening.run(() => this.choose(searchString));
  }

  protected onKey(event: KeyboardEvent): void {
    const isText = event.key.length === 1 && !event.ctrlKey && !event.metaKey && !event.altKey;
    if (!isText && event.key !== 'Enter') return;
    event.preventDefault();
    void this.showSuburbModel(isText ? event.key.trim() : '');
  }

  private async choose(searchString: string): Promise<void> {
    const modal = await this.overlays.modal<Suburb>({
      component: AutoCompleteModalComponent,
      cssClass: 'fullpage-modal',
      componentProps: {
        dataSource: SearchDataSource.SUBURB,
        displayField: 'address',
        searchString,
        title: this.title(),
      },
    });
    const { data } = await modal.closed;
    if (!data) return;
    const choice: SuburbChoice = { txt: data[this.displayField()], idx: data.post_code_geo_id };
    // Which of the two it is, the screen has said by `originalForm`.
    this.updated.emit((this.originalForm() ? data : choice) as SuburbChoice & Suburb);
  }
}
