import { Component, computed, inject, type OnInit } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ChatService } from '@domains/chat/chat.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { NavController } from '@ionic/angular/nav-controller';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { InfiniteScrollMigratedComponent } from '@shared/infinite-scroll/infinite-scroll-migrated.component';
import { filter } from 'rxjs';
import { ChannelList } from '../channel-list';
import { ChatListComponent } from '../chat-list/chat-list.component';

/** The chats that the person has put away. */
@Component({
  selector: 'app-archived-chat',
  imports: [
    ChatListComponent,
    CleanSlateComponent,
    DialogFrameComponent,
    InfiniteScrollMigratedComponent,
    IonRefresher,
    IonRefresherContent,
  ],
  template: `
    <app-dialog-frame title="Archived chats" isEdgeToEdge [isLoading]="isLoading()">
      <ion-refresher slot="fixed" (ionRefresh)="refresh($event)"><ion-refresher-content /></ion-refresher>
      @if (chats.isMissing() && !channels.loading()) {
        <zelvo-clean-slate
          cHeading="We can't reach your messages"
          cBody="Please check your connection, or pull down to try again."
          cActionText="Try again"
          notFoundImage="conversations_empty"
          (cAction)="refresh()"
        />
      } @else if (isEmpty()) {
        <zelvo-clean-slate cHeading="No archived chats" notFoundImage="conversations_empty" />
      }
      <app-chat-list
        [channelList]="channels.list()"
        [conversationsMetadata]="chats.conversationsMetadata()"
        [sendbirdConnectedUser]="sendbirdConnectedUser()"
        (view)="viewConversation($event)"
        (refreshEvent)="refresh()"
      />
      <infinite-scroll-migrated
        [loading]="channels.loading()"
        [hasFailed]="channels.nextPageFailed()"
        [isNextPageAvailable]="channels.nextPageAvailable()"
        (getNextPage)="chats.loadNextPage()"
      />
    </app-dialog-frame>
  `,
})
export class ArchivedChatComponent implements OnInit {
  private readonly chatService = inject(ChatService);
  private readonly navController = inject(NavController);
  private readonly closeModal = injectCloseOwnModal();
  private readonly connectedUser$ = this.chatService.getSendBirdUser().pipe(filter(Boolean), takeUntilDestroyed());

  protected readonly chats = new ChannelList(() => this.chatService.getArchivedChannelQuery());
  protected readonly channels = this.chats.channels;
  protected readonly sendbirdConnectedUser = toSignal(this.connectedUser$);
  /** Who has no conversation has none in the archive; until that is known, nothing is said. */
  private readonly conversationExist = toSignal(this.chatService.getConversationExists());
  protected readonly isEmpty = computed(() => this.conversationExist() === false || this.channels.isEmpty());
  protected readonly isLoading = computed(
    () => this.channels.loading() || (!this.isEmpty() && this.chatService.state() === 'opening'),
  );

  ngOnInit(): void {
    this.connectedUser$.subscribe(() => void this.refresh());
  }

  protected async refresh(pull?: RefresherCustomEvent): Promise<void> {
    if (this.sendbirdConnectedUser()) await this.chats.load();
    await pull?.target.complete();
  }

  protected async viewConversation(url: string): Promise<void> {
    await this.closeModal();
    await this.navController.navigateForward(['/conversation', url]);
  }
}
