import { Directive, inject, input } from '@angular/core';
import { ChatDialogsService } from '@domains/chat/chat-dialogs.service';
import type { ConversationRecord } from '@domains/chat/conversation-record';
import { SingleFlight } from '@core/util/single-flight';

/** Opens a dialog about the other person when pressed. Who shows the conversation follows its changes. */
@Directive({ host: { '(click)': 'open()' } })
abstract class ConversationModalDirective {
  protected readonly dialogs = inject(ChatDialogsService);
  private readonly flight = new SingleFlight();

  readonly conversation = input.required<ConversationRecord>();

  protected abstract show(conversation: ConversationRecord): Promise<void>;

  protected open(): Promise<void> {
    return this.flight.run(() => this.show(this.conversation()));
  }
}

@Directive({ selector: '[appToggleBlockUser]' })
export class ToggleBlockUserDirective extends ConversationModalDirective {
  protected show(conversation: ConversationRecord): Promise<void> {
    return this.dialogs.toggleBlock(conversation);
  }
}

@Directive({ selector: '[appToggleBlockPhoneCalls]' })
export class ToggleBlockPhoneCallsDirective extends ConversationModalDirective {
  protected show(conversation: ConversationRecord): Promise<void> {
    return this.dialogs.toggleBlockOfCalls(conversation);
  }
}
