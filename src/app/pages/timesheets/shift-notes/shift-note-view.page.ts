import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { TimesheetTileComponent } from '@components/timesheets/timesheet-tile.component';
import { describeFailure } from '@core/api';
import { LoaderService } from '@core/overlays/loader.service';
import { ShownRecord } from '@core/lists/shown-record';
import { type ShiftNote, ShiftNotesService } from './shift-notes.service';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { AttachmentsComponent } from '../attachments/attachments.component';
import type { Photo } from '@domains/timesheets/photo';
import { ShareNoteDirective } from '../sharing/share-note.directive';
import { NoteDateComponent } from './note-date.component';

/** What a worker wrote about one session, for the client to read and to share. */
@Component({
  selector: 'app-shift-note-view',
  imports: [
    AttachmentsComponent,
    ButtonComponent,
    HeadingComponent,
    IonContent,
    IonFooter,
    NoteDateComponent,
    NotLoadedComponent,
    PageHeaderComponent,
    ShareNoteDirective,
    TimesheetTileComponent,
    TitleCasePipe,
  ],
  template: `
    <app-page-header
      title="Support note details"
      backTo="/tabs/timesheets"
      [isLoading]="loaderService.isLoadingInProgress"
    />
    <ion-content class="ion-padding">
      @if (record.value(); as note) {
        <zelvo-heading heading="h2" headingStyle="h3">Notes</zelvo-heading>
        <p class="notes">{{ note.shiftNote?.description }}</p>
        <app-attachments [allowDelete]="can_delete_assets()" [selectedImages]="attachments()" [timesheetId]="note.id" />
        <app-note-date [note]="note" />
        @if (note.shiftNote?.sharedContacts?.length) {
          <p class="shared">You shared with {{ sharedWith(note) | titleCase }}</p>
        }
        <hr />
        <zelvo-heading heading="h2" headingStyle="h3">Related support hours</zelvo-heading>
        <app-timesheet-tile noBorder [asTile]="false" [timesheet]="note" />
      } @else if (record.hasFailed()) {
        <app-not-loaded what="The support note" [refresh]="refresh" />
      }
    </ion-content>
    @if (record.value(); as note) {
      <ion-footer>
        <div class="buttons">
          <zelvo-button
            appShareNote
            expand="block"
            icon="zv-share-line"
            [shiftNote]="note"
            (onNoteShare)="record.load()"
            >Share notes</zelvo-button
          >
        </div>
      </ion-footer>
    }
  `,
  styles: `
    .notes {
      overflow-wrap: anywhere;
      white-space: pre-wrap;
    }
    app-note-date {
      display: block;
      margin-top: 1.5rem;
    }
    .shared {
      margin-top: 1rem;
    }
    app-timesheet-tile {
      margin-inline: -0.75rem;
    }
  `,
})
export class ShiftNoteViewPage {
  private readonly shiftNotesService = inject(ShiftNotesService);
  protected readonly loaderService = inject(LoaderService);
  private readonly id = String(Number.parseInt(inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '', 10));

  protected readonly record = new ShownRecord(() => this.shiftNotesService.getShiftNoteById(this.id), {
    words: 'Could not retrieve support note',
  });
  protected readonly attachments = signal<Photo[]>([]);
  protected readonly can_delete_assets = signal(false);

  ionViewWillEnter(): void {
    void this.refresh();
  }

  protected readonly refresh = async (): Promise<void> => {
    await this.record.load();
    if (this.record.value()) await this.loadPhotos();
  };

  protected readonly sharedWith = ({ shiftNote }: ShiftNote) =>
    (shiftNote?.sharedContacts ?? []).map(({ name }) => name).join(', ');

  private async loadPhotos(): Promise<void> {
    try {
      const photos = await this.shiftNotesService.getAttachments(this.id);
      this.attachments.set(photos?.images ?? []);
      this.can_delete_assets.set(!!photos?.canDeleteFlag);
    } catch (failure) {
      console.error('The photos of the note were not loaded:', describeFailure(failure));
    }
  }
}
