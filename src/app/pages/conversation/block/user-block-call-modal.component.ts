import { Component, type OnInit, signal } from '@angular/core';
import { describeFailure } from '@core/api';
import { BlockFrameComponent } from './block-frame.component';
import { BlockModal } from './block-modal';

/** Ends, or opens again, the phone calls from another person. */
@Component({
  selector: 'app-user-block-call-modal',
  imports: [BlockFrameComponent],
  template: `
    @let firstName = other()?.firstName;
    @if (isBlocked()) {
      <app-block-frame
        action="Unblock"
        heading="Unblock calls"
        [other]="other()"
        [text]="'Once unblocked, ' + firstName + ' will be able to call you again.'"
        [form]="unblockUserForm"
        [reasons]="unblockReasons()"
        (openProfile)="openProfile()"
        (cancel)="close()"
        (confirm)="unblock()"
      />
    } @else {
      <app-block-frame
        action="Block"
        heading="Block calls"
        [other]="other()"
        [text]="'You will no longer receive calls from ' + firstName + '.'"
        [form]="form"
        [reasons]="blockReasons()"
        (openProfile)="openProfile()"
        (cancel)="close()"
        (confirm)="block()"
      />
    }
  `,
})
export class UserBlockCallModalComponent extends BlockModal implements OnInit {
  protected readonly isBlocked = signal(false);

  async ngOnInit(): Promise<void> {
    this.isBlocked.set(this.conversation().status.userHasBlockedCalls);
    try {
      await (this.isBlocked() ? this.loadUnblockReasons() : this.loadBlockReasons('PhoneCallsBlockReasons'));
    } catch (failure) {
      console.error('The reasons could not be loaded:', describeFailure(failure));
    }
  }

  protected async block(): Promise<void> {
    const { reason, comment } = this.form.getRawValue();
    const attributes = { ...this.about(reason), ...(comment && { comment }) };
    await this.finish(() => this.conversations.blockPhoneCalls({ attributes }));
  }

  protected async unblock(): Promise<void> {
    const attributes = this.about(this.unblockUserForm.getRawValue().reason);
    await this.finish(() => this.conversations.unBlockPhoneCalls({ attributes }));
  }

  private about(reason: string) {
    return { blockedUserId: this.other()!.id, ...(reason && { reason }) };
  }

  private async finish(work: () => Promise<unknown>): Promise<void> {
    if (await this.attempt(work)) this.close();
  }
}
