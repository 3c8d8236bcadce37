import { Component, inject, input, signal } from '@angular/core';
import { PeoplePickerComponent } from '@components/chat/people-picker/people-picker.component';
import type { ListedAgreement } from '@domains/agreements/agreements.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { CreateGroupComponent } from './create-group.component';

/** A client chooses who belongs to a new group. */
@Component({
  selector: 'app-new-group',
  imports: [
    BannerComponent,
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    ModalBackComponent,
    PeoplePickerComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back /></ion-buttons>
        <ion-title>
          <h1>Create group</h1>
          <p role="status">{{ participantIds().length }} people selected</p>
        </ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <zelvo-heading class="ion-margin" heading="h2" color="purple-500">Select people</zelvo-heading>
      <zelvo-banner category="callout" color="lilac-50">
        <p class="content">Create a group with workers you're in an agreement with or you haven't blocked.</p>
      </zelvo-banner>
      <app-people-picker
        [agreements]="workerList()"
        [isChosen]="isChosen"
        [typeOfCare]="clientTypeofCare()"
        (toggle)="toggleSelection($event)"
      />
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons">
          <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Cancel</zelvo-button>
          <zelvo-button expand="block" throttleTime="900" (onClick)="createGroup()">Next</zelvo-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styleUrl: './new-group.component.scss',
})
export class NewGroupComponent {
  private readonly overlays = inject(OverlaysService);
  protected readonly closeModal = injectCloseOwnModal();

  readonly workerList = input.required<ListedAgreement[]>();
  readonly clientTypeofCare = input<string | null>();
  /** The modal with the people to write to lies below. */
  readonly fromNewMessages = input(false);

  protected readonly participantIds = signal<number[]>([]);
  protected readonly isChosen = (agreement: ListedAgreement) => this.participantIds().includes(idOf(agreement));

  protected toggleSelection(agreement: ListedAgreement): void {
    const id = idOf(agreement);
    this.participantIds.update(ids => (ids.includes(id) ? ids.filter(other => other !== id) : [...ids, id]));
  }

  protected async createGroup(): Promise<void> {
    const participantIds = this.participantIds();
    if (participantIds.length < 2) {
      await this.overlays.alert(notice('Select workers', 'Select at least 2 workers to create a group.'));
      return;
    }
    const modal = await this.overlays.modal<string>({
      component: CreateGroupComponent,
      componentProps: { participantIds },
    });
    if ((await modal.closed).data !== 'success') return;
    await this.closeModal();
    // eslint-disable-next-line no-restricted-syntax -- the modal below this one
    if (this.fromNewMessages()) await this.overlays.closeModal();
  }
}

const idOf = ({ otherUser }: ListedAgreement) => Number(otherUser.id);
