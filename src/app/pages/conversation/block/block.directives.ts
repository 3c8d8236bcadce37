import { Directive, inject, input, output } from '@angular/core';
import type { ConversationRecord } from '@domains/chat/conversation-record';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';

/** Opens a modal about a conversation, and tells when it has closed, whatever happened in it. */
@Directive()
abstract class ConversationModalDirective {
  private readonly overlays = inject(OverlaysService);
  private readonly flight = new SingleFlight();

  readonly conversation = input.required<ConversationRecord>();
  readonly onActionCompletion = output();

  protected abstract load(): Promise<Parameters<OverlaysService['modal']>[0]['component']>;

  protected open(): Promise<void> {
    return this.flight.run(async () => {
      const modal = await this.overlays.modal({
        component: await this.load(),
        componentProps: { conversation: this.conversation() },
        cssClass: 'fullpage-modal',
      });
      void modal.closed.then(() => this.onActionCompletion.emit());
    });
  }
}

@Directive({ selector: '[appToggleBlockUser]', host: { '(click)': 'open()' } })
export class ToggleBlockUserDirective extends ConversationModalDirective {
  protected async load() {
    return (await import('./user-block-modal.component')).UserBlockModalComponent;
  }
}

@Directive({ selector: '[appToggleBlockPhoneCalls]', host: { '(click)': 'open()' } })
export class ToggleBlockPhoneCallsDirective extends ConversationModalDirective {
  protected async load() {
    return (await import('./user-block-call-modal.component')).UserBlockCallModalComponent;
  }
}
