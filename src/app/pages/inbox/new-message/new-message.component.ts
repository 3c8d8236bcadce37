/*
 * Offers the people the person has agreements with, and ways on to a conversation, a new group or
 * a search. Everything that leaves for another page goes through leaveFor, which also closes the
 * modal. Making a group is the exception: it opens on top and leaves this modal where it is.
 */
import { Component, inject, input } from '@angular/core';
import type { ListedAgreement } from '@domains/agreements/agreements.service';
import { NewGroupService } from '@domains/chat/new-group.service';
import { brandImage } from '@core/config/app-config';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { AuthService } from '@core/session';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { IonIcon } from '@shared/icons/icon.component';

/** Whom the person works with, to write to. */
@Component({
  selector: 'app-new-message',
  imports: [ButtonComponent, DialogFrameComponent, IonIcon, IonItem, IonLabel, IonList, UserAvatarGqlComponent],
  templateUrl: './new-message.component.html',
  styleUrl: './new-message.component.scss',
})
export class NewMessageComponent {
  private readonly navController = inject(NavController);
  private readonly newGroupService = inject(NewGroupService);
  protected readonly isConsumer = inject(AuthService).userIs('consumer');
  private readonly closeModal = injectCloseOwnModal();
  protected readonly groupPicture = brandImage('group_avatar.svg');

  readonly agreements = input.required<ListedAgreement[]>();
  readonly clientTypeofCare = input<string | null>();

  /**
   * The argument says that this modal lies below. NewGroupComponent has an input for that case and
   * closes the modal beneath once the group is made.
   */
  protected createGroup(): void {
    void this.newGroupService.openNewGroupModal(true);
  }

  protected viewConversation({ conversation }: ListedAgreement): Promise<void> {
    // Relies on agreements that have a channel; the inbox page filters out the others before it
    // offers people. A caller that skips that filter would make this throw.
    return this.leaveFor(['/conversation', conversation!.sendbirdChannelDetail!.channelUrl]);
  }

  protected searchWorkers(): Promise<void> {
    return this.leaveFor(['/search/triage']);
  }

  protected searchJobs(): Promise<void> {
    return this.leaveFor(['/tabs/jobs']);
  }

  /**
   * Navigation is awaited first, so the new page is already there when the modal goes and the old
   * one doesn't show in between.
   */
  private async leaveFor(path: string[]): Promise<void> {
    await this.navController.navigateForward(path);
    await this.closeModal();
  }
}
