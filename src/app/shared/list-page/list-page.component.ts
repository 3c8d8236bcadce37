import { booleanAttribute, Component, input, output, viewChild } from '@angular/core';
import type { ScreenList } from '@core/lists/screen-list';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { IonIcon } from '../icons/icon.component';
import { InfiniteScrollMigratedComponent } from '../infinite-scroll/infinite-scroll-migrated.component';

/** A page that is one long list: header, a word before it, and what loads and reloads it. It shows what is put in. */
@Component({
  selector: 'app-list-page',
  imports: [
    InfiniteScrollMigratedComponent,
    IonBackButton,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonProgressBar,
    IonRefresher,
    IonRefresherContent,
    IonTitle,
    IonToolbar,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          @if (backTo()) {
            <ion-back-button aria-label="back" icon="zv-arrow-ios-backward" text="" [defaultHref]="backTo()" />
          } @else {
            <ion-button aria-label="back" (click)="back.emit()">
              <ion-icon slot="icon-only" name="zv-arrow-ios-backward" aria-hidden="true" />
            </ion-button>
          }
        </ion-buttons>
        <ion-title
          ><h1>{{ heading() }}</h1></ion-title
        >
        @if (rows().loading()) {
          <ion-progress-bar type="indeterminate" aria-label="Loading" />
        }
      </ion-toolbar>
    </ion-header>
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

  /** For who comes back to the top of the list. Further down, new rows would push away what they were reading. */
  async catchUp(): Promise<void> {
    const { scrollTop } = await this.content().getScrollElement();
    if (!scrollTop) await this.rows().catchUp();
  }

  scrollToTop(): void {
    void this.content().scrollToTop();
  }
}
