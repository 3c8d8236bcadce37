import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { PeoplePickerComponent } from '@components/chat/people-picker/people-picker.component';
import { AgreementsService, type ListedAgreement } from '@domains/agreements/agreements.service';
import type { ChatChannel } from '@domains/chat/chat-client';
import { ChatService } from '@domains/chat/chat.service';
import { withoutBlocked } from '@domains/chat/new-group.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** A client brings further workers into a group. */
@Component({
  selector: 'app-add-to-group',
  imports: [ButtonComponent, CleanSlateComponent, DialogFrameComponent, HeadingComponent, PeoplePickerComponent],
  template: `
    <app-dialog-frame title="Add to group" isEdgeToEdge [isLoading]="isLoading()">
      @if (showCleanSlate()) {
        <zelvo-clean-slate
          cHeading="No further contacts"
          cBody="You can only add people you're in an agreement with. Search and message workers to build your team."
          cActionText="Search and message workers"
          notFoundImage="conversations_empty"
          (cAction)="searchWorkers()"
        />
      } @else if (workers()?.length) {
        <zelvo-heading class="first ion-padding-horizontal" heading="h2">Select people</zelvo-heading>
        <app-people-picker
          [agreements]="workers()!"
          [isChosen]="isChosen"
          [typeOfCare]="clientTypeofCare()"
          (toggle)="toggleSelection($event)"
        />
      }
      @if (!showCleanSlate()) {
        <div class="buttons">
          <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Cancel</zelvo-button>
          <zelvo-button expand="block" throttleTime="900" (onClick)="addParticipantsToGroup()">Add</zelvo-button>
        </div>
      }
    </app-dialog-frame>
  `,
})
export class AddToGroupComponent implements OnInit {
  private readonly agreementsService = inject(AgreementsService);
  private readonly chatService = inject(ChatService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly isConsumer = inject(AuthService).userIs('consumer');
  readonly closeModal = injectCloseOwnModal<'success' | 'close'>();

  /** Ids of everybody who is in the group, the person included. */
  readonly existingWorkerIds = input.required<string[]>();
  readonly channel = input.required<ChatChannel>();

  /** Not there until they have been loaded. */
  protected readonly workers = signal<ListedAgreement[] | undefined>(undefined);
  protected readonly isLoading = signal(false);
  protected readonly clientTypeofCare = signal<string | null | undefined>(undefined);
  protected readonly showCleanSlate = computed(() => !this.isLoading() && this.workers()?.length === 0);

  private readonly participantIds = signal<string[]>([]);
  protected readonly isChosen = ({ otherUser }: ListedAgreement) =>
    this.participantIds().includes(String(otherUser.uid));

  ngOnInit(): void {
    void this.getWorkers();
  }

  protected toggleSelection({ otherUser }: ListedAgreement): void {
    const uid = String(otherUser.uid);
    this.participantIds.update(ids => (ids.includes(uid) ? ids.filter(other => other !== uid) : [...ids, uid]));
  }

  protected async addParticipantsToGroup(): Promise<void> {
    const ids = this.participantIds();
    if (!ids.length) {
      await this.overlays.alert(notice('Select worker', 'Select a worker you want to add to the group.'));
      return;
    }
    try {
      await this.overlays.busy('Loading...', () => this.chatService.addPeopleToGroup(this.channel(), ids));
      await this.closeModal('success');
    } catch {
      const text = "Can't add workers to the group right now. Please try again later.";
      await this.overlays.alert(notice('Changes currently unavailable', text));
    }
  }

  protected async searchWorkers(): Promise<void> {
    await this.closeModal('close');
    await this.navController.navigateForward('/search/triage');
  }

  private async getWorkers(): Promise<void> {
    this.isLoading.set(true);
    try {
      const name = this.isConsumer ? 'myWorkers' : 'myClients';
      const list = await this.agreementsService.getActiveAgreementList(name);
      const known = this.existingWorkerIds();
      const workers = withoutBlocked(list[name].nodes).filter(({ otherUser }) => !known.includes(otherUser.id!));
      if (this.isConsumer) this.clientTypeofCare.set(list.user?.profile?.typeOfCare);
      this.workers.set(workers);
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Unable to retrieve workers');
    } finally {
      this.isLoading.set(false);
    }
  }
}
