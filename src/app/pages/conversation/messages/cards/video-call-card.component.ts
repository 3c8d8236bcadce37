import { Component } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';
import { VideoChatDirective } from '@shared/video-chat/video-chat.directive';
import { MessageCard } from './message-card';

/** Somebody waits in the video call. */
@Component({
  selector: 'app-video-call-card',
  imports: [IonIcon, VideoChatDirective],
  template: `
    <div class="card">
      <div class="body">
        <p>
          {{
            isMine()
              ? 'You have joined the video call'
              : (state.two()?.otherUser?.displayName ?? message().sender?.nickname) + ' has joined the video call'
          }}
        </p>
      </div>
      <button
        type="button"
        class="go"
        appVideoChat
        [conversationId]="state.conversation()?.id ?? ''"
        [disabled]="state.isBlocked()"
      >
        <span><ion-icon name="zv-video-line" aria-hidden="true" /> {{ isMine() ? 'Rejoin' : 'Click to join' }}</span>
      </button>
    </div>
  `,
  styleUrl: './message-card.scss',
})
export class VideoCallCardComponent extends MessageCard {}
