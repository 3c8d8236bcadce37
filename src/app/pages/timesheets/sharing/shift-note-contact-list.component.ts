import { Component, inject, input, signal } from '@angular/core';
import { type ClientContact, ContactService } from '@domains/contacts/contact.service';
import { ContactsDialogsService } from '@domains/contacts/contacts-dialogs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { actionFailed } from '@core/overlays/texts';
import { Latest } from '@core/util/latest';
import { SingleFlight } from '@core/util/single-flight';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import type { SharedNote } from '@domains/timesheets/timesheet';
import { TimesheetsDialogsService } from '@domains/timesheets/timesheets-dialogs.service';

const maxContacts = 4;

/** To whom a support note goes. */
@Component({
  selector: 'app-shift-note-contact-list',
  imports: [
    ButtonComponent,
    CleanSlateComponent,
    DialogFrameComponent,
    IonButtons,
    IonRefresher,
    IonRefresherContent,
    NotLoadedComponent,
  ],
  template: `
    <app-dialog-frame title="Select contact" wayOut="none" isEdgeToEdge [isLoading]="isLoading()">
      <ion-buttons slot="end">
        <zelvo-button category="outline" icon="zv-plus" ariaLabel="New contact" (onClick)="addContact()"
          >New contact</zelvo-button
        >
      </ion-buttons>
      <ion-refresher slot="fixed" (ionRefresh)="load($event)"><ion-refresher-content /></ion-refresher>
      @if (!isLoading() && !contacts().length) {
        @if (hasBeenLoadedAtLeastOnce()) {
          <zelvo-clean-slate cHeading="You have no contacts yet" notFoundImage="community">
            <zelvo-button expand="block" (onClick)="addContact()">New contact</zelvo-button>
          </zelvo-clean-slate>
        } @else {
          <app-not-loaded what="Your contacts" [refresh]="retry" />
        }
      }
      <ul>
        @for (contact of contacts(); track contact.id) {
          <li>
            <button type="button" (click)="select(contact)">
              <strong>{{ contact.name }}</strong>
              <span>{{ relationshipName(contact) }}</span>
              <span>{{ contact.email }}</span>
            </button>
            <zelvo-button
              category="icon-only"
              color="purple-500"
              icon="zv-edit-line"
              ariaLabel="edit contact"
              (onClick)="editContact(contact)"
            />
          </li>
        }
      </ul>
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Cancel</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styleUrl: './shift-note-contact-list.component.scss',
})
export class ShiftNoteContactListComponent {
  readonly closeModal = injectCloseOwnModal<'success'>();
  private readonly overlays = inject(OverlaysService);
  private readonly contactDialogs = inject(ContactsDialogsService);
  private readonly dialogs = inject(TimesheetsDialogsService);
  private readonly contactService = inject(ContactService);
  private readonly latest = new Latest();
  private readonly choosing = new SingleFlight();

  /** The support hours whose note is shared. */
  readonly data = input.required<SharedNote>();

  protected readonly contacts = signal<ClientContact[]>([]);
  protected readonly isLoading = signal(false);
  protected readonly hasBeenLoadedAtLeastOnce = signal(false);

  constructor() {
    void this.load();
  }

  protected readonly retry = () => this.load();

  protected relationshipName({ relationshipCode }: ClientContact): string | undefined {
    return this.contactService.relationships.find(({ val }) => val === relationshipCode)?.description;
  }

  protected async load(pull?: RefresherCustomEvent): Promise<void> {
    this.isLoading.set(true);
    try {
      const contacts = await this.latest.ask(() => this.contactService.getContacts());
      if (!contacts) return;
      this.contacts.set(contacts);
      this.hasBeenLoadedAtLeastOnce.set(true);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    } finally {
      this.isLoading.set(false);
      void pull?.target.complete();
    }
  }

  protected addContact(): void {
    if (this.contacts().length < maxContacts) return void this.openContact('add', 1);
    void this.overlays.alert({
      header: 'Max 4 contacts',
      message:
        'You can only add up to 4 contacts that support you as emergency contacts or authorised to receive information.',
      buttons: [{ text: 'OK' }],
    });
  }

  protected editContact(contact: ClientContact): void {
    // By its id: the list may have been read anew since.
    const place = this.contacts().findIndex(({ id }) => id === contact.id);
    if (place >= 0) void this.openContact('update', place + 1);
  }

  protected select(contact: ClientContact): void {
    void this.choosing.run(() => this.choose(contact));
  }

  private async openContact(action: 'add' | 'update', place: number): Promise<void> {
    if (await this.contactDialogs.open(action, place)) await this.load();
  }

  private async choose(contact: ClientContact): Promise<void> {
    if (!contact.email) {
      const wantsToAdd = await this.overlays.ask({
        header: 'Update contact details',
        message: "Add your contact's email and authorised to receive information to share support note.",
        no: 'Cancel',
        yes: 'OK',
      });
      return wantsToAdd ? this.editContact(contact) : undefined;
    }
    if (!contact.authorisedInformation && !(await this.authorise(contact))) return;
    if (await this.dialogs.confirmSharing(this.data(), contact)) await this.closeModal('success');
  }

  /** False when the client doesn't want it, or it failed. */
  private async authorise(contact: ClientContact): Promise<boolean> {
    const isWanted = await this.overlays.ask({
      header: 'Authorise contact to receive information',
      message: 'This person can receive communications about the support received, including notes, if shared.',
      no: 'Cancel',
      yes: 'OK',
    });
    if (!isWanted) return false;
    const { id, name, email, phone, relationshipCode, emergency } = contact;
    const attributes = { id, name, email, phone, relationshipCode, emergency, authorisedInformation: true };
    try {
      await this.overlays.busy('Loading...', () =>
        this.contactService.createUpdateDeleteContact({ id, attributes, action: 'update' }),
      );
      this.contacts.update(contacts => contacts.map(other => (other.id === id ? attributes : other)));
      return true;
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
      return false;
    }
  }
}
