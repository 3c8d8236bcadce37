/*
 * Takes the people already chosen, asks for a name, and turns both into a group conversation that
 * it then opens. Creating, fetching, unfreezing, closing and navigating run one after another in
 * open, while createGroup wraps them in the busy indicator and reports whatever fails. The
 * channel's address outlives a failed try, so pressing the button again resumes instead of
 * starting over.
 */
import { Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { ChatService } from '@domains/chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';

/** A client names the new group, and opens it. */
@Component({
  selector: 'app-create-group',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent, InputComponent, IonInput, ReactiveFormsModule],
  template: `
    <app-dialog-frame title="Create group" isEdgeToEdge [subtitle]="participantIds().length + ' people selected'">
      <zelvo-heading class="ion-margin" heading="h2" color="purple-500">Edit group details</zelvo-heading>
      <zelvo-input label="Group name">
        <p class="description">
          Name your group, for example '{{ sendbirdUser()?.nickname }}'s Monday transport team'. You can edit this at
          any time.
        </p>
        <ion-input autocapitalize="sentences" placeholder="Enter group name" [formControl]="name" />
      </zelvo-input>
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="closeModal()">Back</zelvo-button>
        <zelvo-button expand="block" throttleTime="900" (onClick)="createGroup()">Create</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
  styleUrl: './new-group.component.scss',
})
export class CreateGroupComponent {
  private readonly chatService = inject(ChatService);
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  /**
   * 'success' tells whoever opened the modal that the group exists. The Back button closes without
   * a value, which leaves the selection below open.
   */
  readonly closeModal = injectCloseOwnModal<'success'>();

  readonly participantIds = input.required<number[]>();

  protected readonly name = new FormControl('', { nonNullable: true });
  protected readonly sendbirdUser = toSignal(this.chatService.getSendBirdUser());
  /** The group that a try has made before it failed: the next one goes on with it. */
  private channelUrl?: string;

  /**
   * A failure keeps the modal open with the name still in the field, so the person can try again
   * from here.
   */
  protected async createGroup(): Promise<void> {
    try {
      await this.overlays.busy('Loading...', () => this.open());
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Unable to initiate group chat, please try again');
    }
  }

  private async open(): Promise<void> {
    // If the group was made but getChannel failed, the next press skips this block and goes on
    // with the stored address. Without it each try would make another group.
    if (!this.channelUrl) {
      // Spaces around the name are cut off, so '  Monday team ' is sent as 'Monday team'. A name
      // left blank is sent as an empty string.
      const answer = await this.chatService.createGroupConversation(this.participantIds(), this.name.value.trim());
      this.channelUrl = answer.sendbirdChannelDetail.channelUrl;
    }
    const channel = await this.chatService.getChannel(this.channelUrl);
    // Done before the conversation opens, so the person doesn't arrive in a frozen channel.
    if (channel.isFrozen) await this.chatService.unfreezeChannel(channel);
    // Closing comes before navigating: the modal below waits for this result and closes itself in
    // turn, so the conversation isn't opened under a modal that still waits.
    await this.closeModal('success');
    await this.navController.navigateForward(['/conversation', this.channelUrl]);
  }
}
