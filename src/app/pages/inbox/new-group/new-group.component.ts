/*
 * Lets a client pick workers from the agreements handed in, then opens a second modal in which the
 * group gets its name. The selection is a signal of user ids, shared by the subtitle, the picker
 * and the check before the next step. When the second modal reports success, the modals are closed
 * from the top down; any other result returns to the untouched selection.
 */
import { Component, inject, input, signal } from '@angular/core';
import { PeoplePickerComponent } from '@components/chat/people-picker/people-picker.component';
import type { ListedAgreement } from '@domains/agreements/agreements.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { CreateGroupComponent } from './create-group.component';

/** A client chooses who belongs to a new group. */
@Component({
  selector: 'app-new-group',
  imports: [BannerComponent, ButtonComponent, DialogFrameComponent, HeadingComponent, PeoplePickerComponent],
  template: `
    <app-dialog-frame title="Create group" isEdgeToEdge [subtitle]="participantIds().length + ' people selected'">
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
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Cancel</zelvo-button>
        <zelvo-button expand="block" throttleTime="900" (onClick)="createGroup()">Next</zelvo-button>
      </div>
    </app-dialog-frame>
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
  /**
   * An arrow function, since the picker receives it as a value and calls it without this component
   * as its receiver. It reads the signal, so its answer follows the selection.
   */
  protected readonly isChosen = (agreement: ListedAgreement) => this.participantIds().includes(idOf(agreement));

  /**
   * Adds an id or takes it out again: with [4, 7], toggling 7 gives [4] and toggling 9 gives [4,
   * 7, 9]. Each time it is a new array, because a signal doesn't notice a change made inside the
   * old one.
   */
  protected toggleSelection(agreement: ListedAgreement): void {
    const id = idOf(agreement);
    this.participantIds.update(ids => (ids.includes(id) ? ids.filter(other => other !== id) : [...ids, id]));
  }

  protected async createGroup(): Promise<void> {
    const participantIds = this.participantIds();
    // Two others are the least for a group. With fewer the person is told so and stays here with
    // the choice as it was.
    if (participantIds.length < 2) {
      await this.overlays.alert(notice('Select workers', 'Select at least 2 workers to create a group.'));
      return;
    }
    const modal = await this.overlays.modal({
      component: CreateGroupComponent,
      componentProps: { participantIds },
    });
    // Going back or dismissing the second modal ends here, so the selection can still be changed.
    if ((await modal.closed).data !== 'success') return;
    // The modal with the name has closed by now, so this one is on top; only after it has gone can
    // the one below be closed.
    await this.closeModal();
    // eslint-disable-next-line no-restricted-syntax -- the modal below this one
    if (this.fromNewMessages()) await this.overlays.closeModal();
  }
}

/**
 * The ids become numbers because CreateGroupComponent expects numbers. It may stand below the
 * class, as it is called only once an instance exists, when the module has been evaluated.
 */
const idOf = ({ otherUser }: ListedAgreement) => Number(otherUser.id);
