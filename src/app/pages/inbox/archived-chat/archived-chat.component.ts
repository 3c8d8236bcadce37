import { Component, computed, inject, input, type OnInit } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ChatService } from '@domains/chat/chat.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { InfiniteScrollMigratedComponent } from '@shared/infinite-scroll/infinite-scroll-migrated.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { filter } from 'rxjs';
import { ChannelList } from '../channel-list';
import { ChatListComponent } from '../chat-list/chat-list.component';

/** The chats that the person has put away. */
@Component({
  selector: 'app-archived-chat',
  imports: [
    ChatListComponent,
    CleanSlateComponent,
    InfiniteScrollMigratedComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonProgressBar,
    IonRefresher,
    IonRefresherContent,
    IonTitle,
    IonToolbar,
    ModalBackComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back icon="zv-arrow-ios-backward" /></ion-buttons>
        <ion-title><h1>Archived chats</h1></ion-title>
      </ion-toolbar>
      @if (channels.loading()) {
        <ion-progress-bar type="indeterminate" aria-label="Loading" />
      }
    </ion-header>
    <ion-content>
      <ion-refresher slot="fixed" (ionRefresh)="refresh($event)"><ion-refresher-content /></ion-refresher>
      @if (chats.isMissing() && !channels.loading()) {
        <zelvo-clean-slate
          cHeading="We can't reach your messages"
          cBody="Please check your connection, or pull down to try again."
          notFoundImage="conversations_empty"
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
    </ion-content>
  `,
})
export class ArchivedChatComponent implements OnInit {
  private readonly chatService = inject(ChatService);
  private readonly navController = inject(NavController);
  private readonly closeModal = injectCloseOwnModal();
  private readonly connectedUser$ = this.chatService.getSendBirdUser().pipe(filter(Boolean), takeUntilDestroyed());

  /** Without any conversation there is nothing to ask for. */
  readonly conversationExist = input(false);

  protected readonly chats = new ChannelList(() => this.chatService.getArchivedChannelQuery());
  protected readonly channels = this.chats.channels;
  protected readonly sendbirdConnectedUser = toSignal(this.connectedUser$);
  protected readonly isEmpty = computed(() => !this.conversationExist() || this.channels.isEmpty());

  ngOnInit(): void {
    if (this.conversationExist()) this.connectedUser$.subscribe(() => void this.refresh());
  }

  protected async refresh(pull?: RefresherCustomEvent): Promise<void> {
    if (this.conversationExist()) await this.chats.load();
    await pull?.target.complete();
  }

  protected async viewConversation(url: string): Promise<void> {
    await this.closeModal();
    await this.navController.navigateForward(['/conversation', url]);
  }
}
