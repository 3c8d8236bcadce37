import { Component, inject, input } from '@angular/core';
import type { ClientContact } from '@domains/contacts/contact.service';
import { ShownRecord } from '@core/lists/shown-record';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ShiftNotesService } from '../shift-notes/shift-notes.service';
import { SingleFlight } from '@core/util/single-flight';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { NoteDateComponent } from '../shift-notes/note-date.component';

/** What will be sent, and to whom. */
@Component({
  selector: 'app-confirm-detail',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    IonIcon,
    NoteDateComponent,
    NotLoadedComponent,
    TitleCasePipe,
    UserAvatarGqlComponent,
  ],
  template: `
    <app-dialog-frame title="Confirm sharing details" [isLoading]="!note.value() && !note.hasFailed()">
      @if (note.value(); as note) {
        @let worker = note.agreement?.otherUser?.fullName;
        <zelvo-heading heading="h3" headingStyle="text-normal">Share with</zelvo-heading>
        <p class="contact">
          <strong>{{ contact().name | titleCase }}</strong><br />{{ contact().email }}
        </p>
        <p class="callout">
          <ion-icon aria-hidden="true" name="zv-email-line" />
          <span
            >{{ contact().name | titleCase }} will receive an email with these support notes. Attachments won’t be
            shared.</span
          >
        </p>
        <section>
          <zelvo-heading heading="h3" headingStyle="h5">Notes</zelvo-heading>
          <p class="white-space-pre-wrap">{{ note.shiftNote?.description }}</p>
          @if (worker) {
            <p class="worker">
              <user-avatar-gql
                aria-hidden="true"
                [size]="32"
                [avatar]="note.agreement?.otherUser?.avatar"
                [name]="worker"
              />
              <strong>{{ worker | titleCase }}</strong>
            </p>
          }
          <app-note-date [note]="note" />
        </section>
      } @else if (note.hasFailed()) {
        <app-not-loaded what="The support note" [refresh]="note.load" />
      }
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Cancel</zelvo-button>
        <zelvo-button expand="block" [throttleTime]="900" (onClick)="share()">Share</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styleUrl: './confirm-sharing.component.scss',
})
export class ConfirmSharingComponent {
  readonly closeModal = injectCloseOwnModal<'success'>();
  private readonly overlays = inject(OverlaysService);
  private readonly shiftNotesService = inject(ShiftNotesService);
  private readonly sharing = new SingleFlight();

  readonly shiftNote = input.required<{ id: string }>();
  readonly contact = input.required<ClientContact>();

  protected readonly note = new ShownRecord(() => this.shiftNotesService.getShiftNoteById(this.shiftNote().id), {
    words: 'Could not retrieve support note',
  });

  ionViewWillEnter(): void {
    void this.note.load();
  }

  protected share(): void {
    const note = this.note.value();
    if (note) void this.sharing.run(() => this.send(note.id));
  }

  private async send(eventDeliveryId: string): Promise<void> {
    const contactId = this.contact().id!;
    try {
      await this.overlays.busy('Loading...', () =>
        this.shiftNotesService.shareShiftNote({ eventDeliveryId, contactId }),
      );
    } catch (failure) {
      return this.overlays.tellFailure(failure);
    }
    const alert = await this.overlays.alert({
      header: 'Nice one!',
      mood: 'success',
      message: 'Share your support notes regularly to keep your support network informed.',
      buttons: [{ text: 'Ok' }],
      backdropDismiss: false,
    });
    await alert.closed;
    await this.closeModal('success');
  }
}
