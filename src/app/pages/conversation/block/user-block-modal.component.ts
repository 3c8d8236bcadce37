import { Component, type OnInit, signal } from '@angular/core';
import { describeFailure } from '@core/api';
import { markup } from '@core/overlays/markup';
import { notice } from '@core/overlays/plain-alerts';
import { BlockFrameComponent } from './block-frame.component';
import { BlockModal } from './block-modal';

/** Ends, or opens again, all messages and calls between two people. */
@Component({
  selector: 'app-user-block-modal',
  imports: [BlockFrameComponent],
  template: `
    @let name = other()?.displayName;
    @let firstName = other()?.firstName;
    @if (isBlocked()) {
      <app-block-frame
        action="Unblock"
        [other]="other()"
        [heading]="'Unblock ' + name + '?'"
        [text]="
          conversation().status.userHasBlockedCalls
            ? firstName +
              ' can now send you messages. If you want to receive calls from ' +
              firstName +
              ', select unblock calls.'
            : 'Once unblocked, ' + firstName + ' will be able to call and send you messages again.'
        "
        [form]="unblockUserForm"
        [reasons]="unblockReasons()"
        (openProfile)="openProfile()"
        (cancel)="close()"
        (confirm)="unblock()"
      />
    } @else {
      <app-block-frame
        action="Block"
        [other]="other()"
        [heading]="'Block ' + name"
        [text]="'You will no longer receive messages or calls from ' + firstName + '.'"
        [form]="form"
        [reasons]="blockReasons()"
        (openProfile)="openProfile()"
        (cancel)="close()"
        (confirm)="block()"
      />
    }
  `,
})
export class UserBlockModalComponent extends BlockModal implements OnInit {
  /** As it was at the opening: the form doesn't change under the alert. */
  protected readonly isBlocked = signal(false);

  async ngOnInit(): Promise<void> {
    this.isBlocked.set(this.conversation().status.userHasBlocked);
    try {
      await this.loadBlockReasons('BlockReasons');
      await this.loadUnblockReasons();
    } catch (failure) {
      console.error('The reasons could not be loaded:', describeFailure(failure));
    }
  }

  protected async block(): Promise<void> {
    const body = { incident_user: this.form.getRawValue() };
    if (!(await this.attempt(() => this.conversations.blockUser(this.other()!.id, body)))) return;
    const alert = await this.overlays.alert(
      notice(
        `You have blocked ${this.other()?.displayName}`,
        markup`<p>If you're in <strong>an active agreement</strong> with this person you may also want to terminate it.</p><p>If you're in <strong>a group chat</strong>, leave or remove them from the group.</p>`,
      ),
    );
    await alert.closed;
    this.close();
  }

  protected async unblock(): Promise<void> {
    const body = { incident_user: this.unblockUserForm.getRawValue() };
    if (await this.attempt(() => this.conversations.unblockUser(this.other()!.id, body))) this.close();
  }
}
