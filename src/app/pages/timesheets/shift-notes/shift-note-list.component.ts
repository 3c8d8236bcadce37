import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { inGroups } from '@core/lists/groups';
import { connectionPage } from '@core/lists/paged-list';
import { ScreenList } from '@core/lists/screen-list';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { TabsService } from '@domains/unread/tabs.service';
import { type ListedShiftNote, ShiftNotesService } from './shift-notes.service';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { InfiniteScrollMigratedComponent } from '@shared/infinite-scroll/infinite-scroll-migrated.component';
import { merge } from 'rxjs';
import { ShiftNoteListItemComponent } from './shift-note-list-item.component';

/** What a client's workers wrote about each session. It takes the place of its page's content, so that it can be pulled down. */
@Component({
  selector: 'app-shift-note-list',
  imports: [
    CleanSlateComponent,
    InfiniteScrollMigratedComponent,
    IonContent,
    IonRefresher,
    IonRefresherContent,
    ShiftNoteListItemComponent,
  ],
  template: `
    <ion-content>
      <ion-refresher slot="fixed" (ionRefresh)="refresh($event)"><ion-refresher-content /></ion-refresher>
      @if (shiftNotes.isEmpty()) {
        <zelvo-clean-slate notFoundImage="no-results-timesheets" cHeading="You have no support notes yet" />
      }
      @if (shiftNotes.list().length) {
        <h2 class="screen-reader-only">In this list</h2>
      }
      <div class="column">
        @for (group of groups(); track $index) {
          <div class="group">
            @for (shiftNote of group; track shiftNote.id) {
              <app-shift-note-list-item [shiftNote]="shiftNote" />
            }
          </div>
        }
      </div>
      <infinite-scroll-migrated
        [hasFailed]="shiftNotes.nextPageFailed()"
        [isNextPageAvailable]="shiftNotes.nextPageAvailable()"
        [loading]="shiftNotes.loading()"
        (getNextPage)="shiftNotes.loadNextPage()"
      />
    </ion-content>
  `,
  styles: `
    @use 'mixins';

    :host {
      display: contents;
    }
    ion-content {
      --background: var(--zv-grey-50);
    }
    .column {
      max-width: 40rem;
      margin: 0 auto;
      padding: 0.75rem var(--ion-padding);
    }
    .group {
      display: grid;
      gap: 0.75rem;
      padding-bottom: 0.75rem;
      @include mixins.group-of-cards(80rem);
    }
  `,
})
export class ShiftNoteListComponent {
  private readonly shiftNotesService = inject(ShiftNotesService);

  protected readonly shiftNotes = new ScreenList<ListedShiftNote>(async after => {
    const page = await this.shiftNotesService.getShiftNotes(after ?? undefined);
    return page ? connectionPage(page) : { rows: [], next: null };
  });
  protected readonly groups = computed(() => inGroups(this.shiftNotes.list(), 5));

  constructor() {
    merge(
      this.shiftNotesService.changes.all$,
      inject(TimesheetsService).changes.all$, // approved hours can be shared
      inject(TabsService).countChanges('timesheets'),
    )
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.shiftNotes.catchUp());
    void this.shiftNotes.open();
  }

  /** The cards stay until the new first page is there. */
  protected async refresh(pull: RefresherCustomEvent): Promise<void> {
    await this.shiftNotes.open();
    void pull.target.complete();
  }
}
