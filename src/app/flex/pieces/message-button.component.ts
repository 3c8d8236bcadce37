import { Component, inject, input } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { ChatService } from '@domains/chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';

/** Opens the chat with the other side of a job. A client's chat is made if there is none yet. */
@Component({
  selector: 'app-message-button',
  imports: [ButtonComponent],
  template: `
    <zelvo-button
      expand="block"
      icon="zv-message-circle-line"
      [category]="buttonFill() === 'outline' ? 'outline' : 'orange-500'"
      (onClick)="contact()"
      >{{ buttonText() }}</zelvo-button
    >
  `,
})
export class MessageButtonComponent {
  private readonly accountService = inject(AccountService);
  private readonly auth = inject(AuthService);
  private readonly chatService = inject(ChatService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly flight = new SingleFlight();

  readonly buttonText = input('Message');
  readonly buttonFill = input<'solid' | 'outline'>('solid');
  /** Of the other side; only clients need it. */
  readonly userId = input<string | null>();
  /** Only workers need it. */
  readonly channelUrl = input<string | null>();

  protected contact(): Promise<void> {
    return this.flight.run(async () => {
      // The button may stand in a dialog.
      await this.closeModal();
      const channelUrl = this.auth.userIs('consumer') ? await this.findChannel() : this.channelUrl();
      if (channelUrl) await this.navController.navigateForward(['/conversation', channelUrl]);
    });
  }

  private async findChannel(): Promise<string | undefined> {
    try {
      const answer = await this.overlays.busy('Loading...', () =>
        this.chatService.createOneToOneChannel(this.userId()!),
      );
      const channelUrl = answer.sendbirdChannelDetail?.channelUrl;
      if (!channelUrl) throw new Error('The chat has no channel');
      return channelUrl;
    } catch (failure) {
      await this.checkAccountVerification(failure);
      return undefined;
    }
  }

  /** Without a verified number there are no chats, of which the app tells elsewhere. */
  private async checkAccountVerification(failure: unknown): Promise<void> {
    try {
      const status = await this.overlays.busy('Loading...', () => this.accountService.getPhoneVerificationStatus());
      const words = status?.contactPhoneVerified ? 'Unable to create conversation, please try again' : undefined;
      await this.overlays.tellFailure(failure, words);
    } catch (unknown) {
      await this.overlays.tellFailure(unknown, 'Unable to fetch account details');
    }
  }
}
