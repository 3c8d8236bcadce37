import { Component, inject, signal } from '@angular/core';
import { BasePage } from '@core/overlays/base-page';
import { CarerListComponent } from '@components/carer-list/carer-list.component';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { InfiniteScrollMigratedComponent } from '@shared/infinite-scroll/infinite-scroll-migrated.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { ShortlistButtonComponent } from '../shortlist-button.component';
import { ProfileSearchByNameService } from './profile-search-by-name.service';

/** The older search by name, which only links from the back end still open. */
@Component({
  selector: 'app-search-byname',
  imports: [
    CarerListComponent,
    CleanSlateComponent,
    InfiniteScrollMigratedComponent,
    IonButtons,
    IonContent,
    IonSearchbar,
    PageHeaderComponent,
    ShortlistButtonComponent,
  ],
  template: `
    <app-page-header title="Search by name" backTo="/search/worker-search-location" [isLoading]="service.retrieving()">
      <ion-buttons slot="end"><app-shortlist-button /></ion-buttons>
    </app-page-header>
    <ion-content>
      <ion-searchbar
        #bar
        placeholder="Search by name"
        searchIcon="zv-lookup"
        [disabled]="service.retrieving()"
        [value]="name()"
        (ionClear)="clear()"
        (ionInput)="name.set($event.detail.value ?? '')"
        (keydown.enter)="search()"
      />
      @if (service.showCleanSlate() && !service.retrieving()) {
        <zelvo-clean-slate cActionText="Reset search" notFoundImage="no-results-timesheets" (cAction)="clear()" />
      }
      <app-carer-list class="ion-padding" [profiles]="service.list()" />
      <infinite-scroll-migrated
        [isNextPageAvailable]="service.nextPageAvailable()"
        [loading]="service.retrieving()"
        (getNextPage)="service.nextPage()"
      />
    </ion-content>
  `,
  styles: `
    ion-content {
      --background: var(--zv-grey-50);
    }
    app-carer-list {
      display: block;
    }
  `,
})
export class SearchPage extends BasePage {
  protected readonly service = inject(ProfileSearchByNameService);

  /** The service keeps the last search beyond the page. */
  protected readonly name = signal(String(this.service.getParams()?.['search_name'] ?? ''));

  constructor() {
    super();
    void this.service.refresh();
  }

  protected search(): void {
    hideKeyboard();
    const search_name = this.name().trim();
    if (search_name) this.load({ search_name });
  }

  protected clear(): void {
    hideKeyboard();
    this.name.set('');
    this.load({});
  }

  private load(parameters: Record<string, string>): void {
    this.service.setParams(parameters);
    void this.service.refresh();
  }
}

const hideKeyboard = () => (document.activeElement as HTMLElement | null)?.blur();
