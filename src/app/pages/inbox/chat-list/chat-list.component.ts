/*
 * Takes channels, their metadata and the connected user as inputs and answers with events alone,
 * so loading and navigation stay with the host. For its rows it derives what the raw data doesn't
 * hold: the preview that stands in for a message's own words, whether masking is on, and the
 * current day. A message goes through kindOf to an entry of messageKinds, and that entry decides
 * how the preview is made.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ChannelNamePipe, ChannelParserPipe, OnlineStatusPipe } from '@components/chat/channel.pipes';
import { ToggleChannelVisibilityDirective } from '@components/chat/toggle-channel-visibility.directive';
import type { ChatChannel, ChatMessage, ChatUser } from '@domains/chat/chat-client';
import { CustomChannelTypeEnum } from '@domains/chat/chat.service';
import { kindOf, messageKinds, type Preview } from '@domains/chat/message-kinds';
import { type DateTime, now } from '@core/dates';
import { FeatureFlagKey } from '@core/flags/feature-flag-key';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { AuthService } from '@core/session';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { IonIcon } from '@shared/icons/icon.component';
import { TextWithPhoneNumbersComponent } from '@shared/phone-numbers/text-with-phone-numbers.component';
import type { ConversationsMetadata } from '../conversations-metadata.service';
import { InboxDatePipe } from './inbox-date.pipe';

/** The marketplace's own notices are written as markup. */
const plainText = (html: string) => new DOMParser().parseFromString(html, 'text/html').body.textContent;

const flag = FeatureFlagKey.BLOCK_PHONE_NUMBER_SHARING_PRE_AGREEMENT;

/** The rows of a list of chats. */
@Component({
  selector: 'app-chat-list',
  imports: [
    ChannelNamePipe,
    ChannelParserPipe,
    InboxDatePipe,
    IonBadge,
    IonIcon,
    IonItem,
    IonItemOption,
    IonItemOptions,
    IonItemSliding,
    IonLabel,
    IonList,
    OnlineStatusPipe,
    TextWithPhoneNumbersComponent,
    ToggleChannelVisibilityDirective,
    UserAvatarGqlComponent,
  ],
  templateUrl: './chat-list.component.html',
  styleUrl: './chat-list.component.scss',
})
export class ChatListComponent {
  /**
   * Read once when the component is made. previewOf compares it with the sender's id to tell the
   * person's own messages from those of others.
   */
  private readonly userId = inject(AuthService).getUser()?.custom.user_uid;
  private readonly flags = toSignal(inject(FeatureFlagFacade).isFeatureEnabled$([flag]));

  readonly channelList = input.required<ChatChannel[]>();
  readonly conversationsMetadata = input<ConversationsMetadata>({});
  readonly sendbirdConnectedUser = input<ChatUser | null>();
  /** The address of the chat that was pressed. */
  readonly view = output<string>();
  /** A chat has left the list. */
  readonly refreshEvent = output<void>();

  private today = now().startOf('day');
  protected readonly groupChat = CustomChannelTypeEnum.GroupChat;
  /**
   * The signal behind it is undefined until the flags have first been answered; that counts as
   * false, just like a flag that is off.
   */
  protected readonly isMasking = computed(() => !!this.flags()?.[flag]);

  /** Nothing where the message's own words are shown. */
  protected previewOf(message: ChatMessage | null): Preview | undefined {
    if (!message) return undefined;
    const { preview, nudge } = messageKinds[kindOf(message)];
    // A nudge comes before the kind's own preview: its text is taken out of the message's markup.
    if (nudge) return { text: plainText(message.message) };
    // A preview that is a function receives true for the person's own message and false for
    // another's, so its wording can differ; a fixed one is handed on as it is.
    return typeof preview === 'function' ? preview(message.sender?.userId === this.userId) : preview;
  }

  /** The same one all day long. */
  protected getToday(): DateTime {
    const today = now().startOf('day');
    // Two calls on one day make equal but distinct objects, and a pure pipe runs again when an
    // argument is another object. A call at 14:00 and one at 14:05 both give the midnight before,
    // so the kept object is returned; the first call after midnight replaces it.
    if (!today.equals(this.today)) this.today = today;
    return this.today;
  }
}
