import { Component, signal } from '@angular/core';
import { HeadingComponent } from '@shared/heading/heading.component';
import { PictureCheckboxComponent } from '@shared/picture-checkbox/picture-checkbox.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { careTypes } from './care-types';
import { GuidedFlowFooterComponent } from './guided-flow-footer.component';
import { GuidedSearchPage } from './guided-search.page';
import { SkipToResultsComponent } from './skip-to-results.component';

/** Which kinds of support the worker gives. */
@Component({
  selector: 'app-search-care-type',
  imports: [GuidedFlowFooterComponent, HeadingComponent, PictureCheckboxComponent, SkipToResultsComponent, StepFrame],
  templateUrl: './search-care-type.page.html',
})
export class SearchCareTypePage extends GuidedSearchPage {
  protected readonly careTypes = careTypes;
  protected readonly ticked = signal<string[]>([]);

  ionViewDidEnter(): void {
    this.search();
  }

  protected tick(key: string, isTicked: boolean): void {
    const chosen = (other: string) => (other === key ? isTicked : this.ticked().includes(other));
    this.ticked.set(careTypes.map(type => type.key).filter(chosen));
    this.search();
  }

  protected next(): void {
    this.answer({ myType: this.ticked().toSorted() });
    void this.goOnAfter();
  }

  protected override resetAnswer(): void {
    this.answer({ myType: [] });
  }

  private search(): void {
    this.answer({ myType: this.ticked() });
    void this.count();
  }
}
