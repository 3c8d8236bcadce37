import { Component, computed, inject, input } from '@angular/core';
import { asWritten, dateText } from '@core/dates';
import type { ListedShiftNote } from './shift-notes.service';
import { IonChip } from '@ionic/angular/ion-chip';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { ShareNoteDirective } from '../sharing/share-note.directive';

/** One support note, with the way to share it. */
@Component({
  selector: 'app-shift-note-list-item',
  imports: [ButtonComponent, IonChip, IonIcon, ShareNoteDirective, TitleCasePipe],
  template: `
    @let note = shiftNote();
    <button type="button" (click)="view()">
      <span class="who">
        <strong>{{ note.agreement?.otherUser?.fullName | titleCase }}</strong>
        <span class="figures">{{ date() }}</span>
        <ion-icon aria-hidden="true" name="zv-arrow-ios-forward" />
      </span>
      <span class="white-space-pre-wrap">{{ note.shiftNote?.description }}</span>
    </button>
    <div class="actions">
      <zelvo-button appShareNote category="link" icon="zv-share-line" [shiftNote]="note">Share</zelvo-button>
      @if (sharedWith(); as text) {
        <ion-chip color="blue-50">{{ text }}</ion-chip>
      }
    </div>
  `,
  styleUrl: './shift-note-list-item.component.scss',
})
export class ShiftNoteListItemComponent {
  private readonly navController = inject(NavController);

  readonly shiftNote = input.required<ListedShiftNote>();

  protected readonly date = computed(() => dateText(asWritten(this.shiftNote().deliveredStartTime), 'date'));
  protected readonly sharedWith = computed(() => {
    const count = this.shiftNote().shiftNote?.sharedContactsCount ?? 0;
    return count > 1 ? `Shared with ${count} people` : count === 1 ? 'Shared with one person' : '';
  });

  protected view(): void {
    void this.navController.navigateForward(`/timesheet/shift-notes/view/${this.shiftNote().id}`);
  }
}
