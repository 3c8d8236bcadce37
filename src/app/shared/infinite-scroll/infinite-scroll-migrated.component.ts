import { afterNextRender, Component, inject, Injector, input, type OnChanges, output } from '@angular/core';
import type { InfiniteScrollCustomEvent } from '@ionic/angular';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { ButtonComponent } from '../button/button.component';

/**
 * Asks its page for the next page of a list, and shows that it is on its way until the page says that it is there. After
 * one that failed it waits for the person: at the end of a list every redraw counts as scrolling.
 */
@Component({
  selector: 'infinite-scroll-migrated',
  imports: [ButtonComponent, IonInfiniteScroll, IonInfiniteScrollContent],
  template: `
    @if (hasFailed()) {
      <zelvo-button category="outline" expand="block" (onClick)="getNextPage.emit()">Try again</zelvo-button>
    } @else if (isNextPageAvailable()) {
      <ion-infinite-scroll [class]="classes()" (ionInfinite)="nextPage($event)">
        <ion-infinite-scroll-content loadingSpinner="crescent" loadingText="Loading more data..." />
      </ion-infinite-scroll>
    }
  `,
  styles: `
    zelvo-button {
      max-width: 40rem;
      margin: 0 auto;
      padding: 0 var(--ion-padding) 1rem;
    }
  `,
})
export class InfiniteScrollMigratedComponent implements OnChanges {
  readonly isNextPageAvailable = input<boolean | null>();
  readonly loading = input<boolean | null>();
  /** The last page that was asked for didn't come. */
  readonly hasFailed = input(false);
  readonly classes = input('');
  readonly getNextPage = output<void>();

  private readonly injector = inject(Injector);
  private pending?: InfiniteScrollCustomEvent;

  ngOnChanges(): void {
    this.completeWhenLoaded();
  }

  nextPage(event: InfiniteScrollCustomEvent): void {
    this.pending = event;
    if (!this.loading()) this.getNextPage.emit();
    // Without a network a page may fail before the screen is drawn, and then `loading` never seems to change.
    afterNextRender(() => this.completeWhenLoaded(), { injector: this.injector });
  }

  private completeWhenLoaded(): void {
    if (this.loading()) return;
    void this.pending?.target.complete();
    this.pending = undefined;
  }
}
