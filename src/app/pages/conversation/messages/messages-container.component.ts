import {
  afterEveryRender,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  type OnInit,
  output,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { describeFailure } from '@core/api';
import type { ChatChannel, ChatMessage, PagedQuery } from '@domains/chat/chat-client';
import { ChatService, CustomChannelTypeEnum } from '@domains/chat/chat.service';
import type { AnyConversation } from '@domains/chat/conversation-record';
import { listenToChannels } from '@domains/chat/listen-to-channels';
import { Phone } from '@core/device/phone';
import { PagedList } from '@core/lists/paged-list';
import { AuthService } from '@core/session';
import { ButtonComponent } from '@shared/button/button.component';
import { ChatBubbleComponent } from './chat-bubble.component';
import { betweenTwo, endWithName } from './conversation-facts';

/** How far from its end a chat still counts as read to the end: fractions of pixels, and a thumb that rests on it. */
const slackPx = 24;

let count = 0;

/** The messages of a chat. It opens at its end, follows it while the person reads there, and otherwise keeps its place. */
@Component({
  selector: 'app-messages-container',
  imports: [ButtonComponent, ChatBubbleComponent],
  templateUrl: './messages-container.component.html',
  styleUrl: './messages-container.component.scss',
  // New messages are read out. Those of the beginning, which are many, are not.
  host: { '[attr.role]': "messages.list().length ? 'log' : null" },
})
export class MessagesContainerComponent implements OnInit {
  protected readonly endWithName = endWithName;
  private readonly chatService = inject(ChatService);
  private readonly phone = inject(Phone);
  private readonly auth = inject(AuthService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** As it is now: its members carry what they have read. */
  readonly channel = input.required<ChatChannel>();
  readonly conversation = input<AnyConversation>();
  readonly onMessagesCountChange = output();

  protected readonly two = computed(() => betweenTwo(this.conversation()));

  protected readonly messages = new PagedList<ChatMessage, PagedQuery<ChatMessage>>(
    async next => {
      const query = next ?? this.chatService.getMessagesQuery(this.channel());
      const rows = await this.chatService.getMessages(query);
      if (next && this.scroller) this.fromEnd = this.scroller.scrollHeight - this.scroller.scrollTop;
      return { rows, next: query.hasNext ? query : null };
    },
    { grows: 'in front', idOf: ({ messageId, reqId }) => messageId || reqId },
  );
  protected readonly hasFailed = signal(false);

  /** Whether the newest message is kept in sight. */
  readonly allowScrollDown = signal(true);
  readonly unreadCount = signal(0);
  readonly showScrollToBottomControl = signal(false);

  private scroller?: HTMLElement;
  private lastTop = 0;
  /** How far the end was away before something came in front. */
  private fromEnd?: number;
  /** What has come while the first page was on its way. */
  private arrived: ChatMessage[] = [];

  constructor() {
    listenToChannels('MessagesContainer', {
      onMessageReceived: (channel, message) => {
        if (channel.url !== this.channel().url) return;
        this.receive(message);
      },
    });
    const id = `MessagesContainer${++count}`;
    this.chatService.addUserEventHandler(id, { onReconnected: () => void this.catchUp() });
    this.destroyRef.onDestroy(() => this.chatService.removeUserEventHandler(id));
    this.phone.resume$.pipe(takeUntilDestroyed()).subscribe(() => {
      void this.catchUp();
      void this.markAsRead(); // what came while nobody looked
    });
    afterEveryRender(() => this.keepPlace());
  }

  ngOnInit(): void {
    void this.refresh();
    void this.watchScrolling();
  }

  /** From the newest page, at the end of the chat. */
  async refresh(): Promise<void> {
    this.arrived = [];
    this.scrollToBottom();
    await this.getMessages(() => this.messages.load());
    for (const message of this.arrived.splice(0)) this.add(message);
  }

  fetchOldMessages(): Promise<void> {
    return this.getMessages(() => this.messages.loadNextPage());
  }

  /** What went unheard during a break is added; after a long one the chat begins anew. */
  async catchUp(): Promise<void> {
    const known = new Set(this.messages.list().map(({ messageId }) => messageId));
    if (!known.size) return this.refresh();
    try {
      const newest = await this.chatService.getMessages(this.chatService.getMessagesQuery(this.channel()));
      if (!newest.some(({ messageId }) => known.has(messageId))) return await this.refresh();
      for (const message of newest) if (!known.has(message.messageId)) this.receive(message);
    } catch (failure) {
      console.error('The missed messages could not be loaded:', describeFailure(failure));
    }
  }

  pushNewSentMessage(message: ChatMessage): void {
    this.scrollToBottom();
    this.pushNewMessage(message);
  }

  pushNewMessage(message: ChatMessage): void {
    // The same message as it stood until the chat had taken it.
    const pending = this.messages.list().find(row => !row.messageId && row.message === message.message);
    if (pending && message.messageId && this.isMine(message)) this.messages.remove(pending.reqId);
    if (this.messages.loading() && !this.messages.list().length) this.arrived.push(message);
    this.add(message);
    this.onMessagesCountChange.emit();
    if (!this.isMine(message)) void this.markAsRead();
  }

  scrollToBottom(): void {
    this.allowScrollDown.set(true);
    this.unreadCount.set(0);
    this.showScrollToBottomControl.set(false);
    this.follow();
  }

  /** Also for who comes back to the chat: what came while it lay under another page has not been seen until now. */
  async markAsRead(): Promise<void> {
    if (this.element.closest('.ion-page-hidden') || document.hidden) return;
    await this.chatService
      .markAsRead(this.channel())
      .catch(failure => console.error('Error in markAsRead', describeFailure(failure)));
  }

  /** One that the chat did not take. */
  dropPending(): void {
    for (const { messageId, reqId } of this.messages.list()) if (!messageId) this.messages.remove(reqId);
  }

  protected getPreviousMessageSender(index: number): string | undefined {
    if (this.channel().customType === CustomChannelTypeEnum.OneOnOne) return undefined;
    return this.messages.list()[index - 1]?.sender?.userId;
  }

  private receive(message: ChatMessage): void {
    if (!this.allowScrollDown() && !this.isMine(message)) this.unreadCount.update(unread => unread + 1);
    this.pushNewMessage(message);
  }

  /** At its place: answers and news overtake one another, and what a break held back is older than what came since. */
  private add(message: ChatMessage): void {
    const { messageId } = message;
    const later = this.messages.list().filter(row => !row.messageId || (messageId && row.messageId > messageId));
    this.messages.append(message, ...later);
  }

  private isMine({ sender }: ChatMessage): boolean {
    return !!sender && sender.userId === this.auth.getUser()?.custom.user_uid;
  }

  private async getMessages(load: () => Promise<void>): Promise<void> {
    try {
      await load();
      this.hasFailed.set(false);
      this.onMessagesCountChange.emit();
      await this.markAsRead();
    } catch (failure) {
      console.error('getMessages error', describeFailure(failure));
      this.hasFailed.set(true);
    }
  }

  private async watchScrolling(): Promise<void> {
    const scroller = await this.element.closest('ion-content')?.getScrollElement();
    if (!scroller || this.destroyRef.destroyed) return;
    this.scroller = scroller;
    const onScroll = () => this.onScroll(scroller);
    scroller.addEventListener('scroll', onScroll, { passive: true });
    // Cards grow when their records come, and the keyboard takes its room from the chat.
    const observer = new ResizeObserver(() => this.follow());
    for (const watched of [scroller, this.element]) observer.observe(watched);
    this.destroyRef.onDestroy(() => {
      scroller.removeEventListener('scroll', onScroll);
      observer.disconnect();
    });
  }

  private onScroll({ scrollHeight, scrollTop, clientHeight }: HTMLElement): void {
    if (!clientHeight) return; // under another page
    const isAtEnd = scrollHeight - scrollTop - clientHeight <= slackPx;
    const isUp = scrollTop < this.lastTop;
    this.lastTop = scrollTop;
    // Nobody has scrolled away: a message turned out taller than it seemed before it was drawn.
    if (!isAtEnd && !isUp && this.allowScrollDown()) return this.follow();
    if (isAtEnd === this.allowScrollDown() && !this.unreadCount()) return;
    this.allowScrollDown.set(isAtEnd);
    this.showScrollToBottomControl.set(!isAtEnd);
    if (isAtEnd) this.unreadCount.set(0);
  }

  private follow(): void {
    if (this.scroller && this.allowScrollDown()) this.scroller.scrollTop = this.scroller.scrollHeight;
  }

  private keepPlace(): void {
    if (this.scroller && this.fromEnd !== undefined) {
      this.scroller.scrollTop = this.scroller.scrollHeight - this.fromEnd;
      this.fromEnd = undefined;
    }
  }
}
