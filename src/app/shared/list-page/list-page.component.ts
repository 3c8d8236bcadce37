import { booleanAttribute, Component, input, output, viewChild } from '@angular/core';
import type { ScreenList } from '@core/lists/screen-list';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { InfiniteScrollMigratedComponent } from '../infinite-scroll/infinite-scroll-migrated.component';
import { PageHeaderComponent } from '../page-header/page-header.component';

/** A page that is one long list: header, a word before it, and what loads and reloads it. It shows what is put in. */
@Component({
  selector: 'app-list-page',
  imports: [InfiniteScrollMigratedComponent, IonContent, IonRefresher, IonRefresherContent, PageHeaderComponent],
  template: `
    <app-page-header
      [title]="heading()"
      [backTo]="backTo()"
      [isLoading]="rows().loading()"
      [leave]="backTo() ? undefined : leave"
    />
    <ion-content>
      <ion-refresher slot="fixed" (ionRefresh)="rows().refresh($event)"><ion-refresher-content /></ion-refresher>
      <div class="column">
        @if (introAtOnce() || rows().hasBeenLoadedAtLeastOnce()) {
          <p>{{ intro() }}</p>
        }
        @if (rows().list().length) {
          <h2 class="screen-reader-only">In this list</h2>
        }
        <ng-content />
      </div>
      <infinite-scroll-migrated
        [loading]="rows().loading()"
        [hasFailed]="rows().nextPageFailed()"
        [isNextPageAvailable]="rows().nextPageAvailable()"
        (getNextPage)="rows().loadNextPage()"
      />
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    ion-content {
      --background: var(--zv-grey-50);
    }
    .column {
      max-width: 40rem;
      margin: 0 auto;
      padding: 0.5rem var(--ion-padding);
    }
    p {
      margin-block: 1rem;
    }
  `,
})
export class ListPageComponent<Row> {
  readonly heading = input.required<string>();
  readonly intro = input.required<string>();
  readonly introAtOnce = input(false, { transform: booleanAttribute });
  /** Where "back" leads when there is no page before this one. Without it, the screen says where. */
  readonly backTo = input<string>();
  readonly back = output();
  readonly rows = input.required<ScreenList<Row>>();

  private readonly content = viewChild.required(IonContent);
  private hasEntered = false;
  protected readonly leave = () => this.back.emit();

  /**
   * Each time the page is entered: who comes back to the top of the list sees what is new. Further down, new rows would push
   * away what they were reading.
   */
  async enter(): Promise<void> {
    const isFirst = !this.hasEntered;
    this.hasEntered = true;
    if (isFirst) return; // the list is on its way
    const { scrollTop } = await this.content().getScrollElement();
    if (!scrollTop) await this.rows().catchUp();
  }

  scrollToTop(): void {
    void this.content().scrollToTop();
  }
}
