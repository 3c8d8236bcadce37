import { Component, inject, input, signal } from '@angular/core';
import { type ClientContact, ContactService } from '@domains/contacts/contact.service';
import { BasePage } from '@core/overlays/base-page';
import { actionFailed } from '@core/overlays/texts';
import { Latest } from '@core/util/latest';
import { SingleFlight } from '@core/util/single-flight';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { IonIcon } from '@shared/icons/icon.component';
import { ConfirmSharingComponent } from './confirm-sharing.component';
import type { SharedNote } from './share-note.directive';

const maxContacts = 4;

/** To whom a support note goes. */
@Component({
  selector: 'app-shift-note-contact-list',
  imports: [
    ButtonComponent,
    CleanSlateComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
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
        <ion-title><h1>Select contact</h1></ion-title>
        <ion-buttons slot="end">
          <zelvo-button category="outline" icon="zv-plus" ariaLabel="New contact" (onClick)="addContact()"
            >New contact</zelvo-button
          >
        </ion-buttons>
        @if (isLoading()) {
          <ion-progress-bar type="indeterminate" aria-label="Loading" />
        }
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <ion-refresher slot="fixed" (ionRefresh)="load($event)"><ion-refresher-content /></ion-refresher>
      @if (hasBeenLoadedAtLeastOnce() && !isLoading() && !contacts().length) {
        <zelvo-clean-slate cHeading="You have no contacts yet" />
      }
      <ul>
        @for (contact of contacts(); track contact.id) {
          <li>
            <button type="button" (click)="select(contact)">
              <strong>{{ contact.name }}</strong>
              <span>{{ relationshipName(contact) }}</span>
              <span>{{ contact.email }}</span>
            </button>
            <ion-button fill="clear" color="purple-500" (click)="editContact(contact)">
              <ion-icon slot="icon-only" name="zv-edit-line" aria-label="edit contact" />
            </ion-button>
          </li>
        }
      </ul>
    </ion-content>
    <ion-footer>
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="closeModal(undefined)">Cancel</zelvo-button>
      </div>
    </ion-footer>
  `,
  styleUrl: './shift-note-contact-list.component.scss',
})
export class ShiftNoteContactListComponent extends BasePage {
  private readonly contactService = inject(ContactService);
  private readonly latest = new Latest();
  private readonly choosing = new SingleFlight();

  /** The support hours whose note is shared. */
  readonly data = input.required<SharedNote>();

  protected readonly contacts = signal<ClientContact[]>([]);
  protected readonly isLoading = signal(false);
  protected readonly hasBeenLoadedAtLeastOnce = signal(false);

  constructor() {
    super('ShiftNoteContactListComponent');
    void this.load();
  }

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
    if (this.contacts().length < maxContacts) return void this.openContact({ currentStep: 1, action: 'add' });
    void this.overlays.alert({
      header: 'Max 4 contacts',
      message:
        'You can only add up to 4 contacts that support you as emergency contacts or authorised to receive information.',
      buttons: [{ text: 'OK' }],
    });
  }

  protected editContact(contact: ClientContact): void {
    void this.openContact({ currentStep: this.contacts().indexOf(contact) + 1, action: 'update' });
  }

  protected select(contact: ClientContact): void {
    void this.choosing.run(() => this.choose(contact));
  }

  private async openContact(actionsFromShiftNote: { currentStep: number; action: 'add' | 'update' }): Promise<void> {
    const { AddContactComponent } = await import('@pages/client-account/contacts/add-contact.component');
    const modal = await this.overlays.modal({
      component: AddContactComponent,
      cssClass: 'fullpage-modal',
      componentProps: { actionsFromShiftNote },
    });
    if ((await modal.closed).data === 'success') await this.load();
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
    const modal = await this.overlays.modal({
      component: ConfirmSharingComponent,
      cssClass: 'sheet-modal',
      componentProps: { shiftNote: this.data(), contact },
    });
    if ((await modal.closed).data === 'success') await this.closeModal('success');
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
