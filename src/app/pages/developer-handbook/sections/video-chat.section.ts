/*
 * Shows the video chat directive on a sample button. The conversation id is a plain attribute
 * without brackets, so the directive gets the text '10028' and not a number.
 */
import { Component } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { VideoChatDirective } from '@shared/video-chat/video-chat.directive';

@Component({
  selector: 'app-video-chat-section',
  imports: [SharedModule, VideoChatDirective],
  template: `
    <p>The directive <code>appVideoChat</code> leads to the lobby of a video call on the web.</p>
    <p>example:</p>
    <zelvo-button appVideoChat conversationId="10028" category="purple-500" icon="zv-video-line"
      >Redirect to video chat</zelvo-button
    >
  `,
})
export default class VideoChatSection {}
