import { computed, Directive, inject, input, signal } from '@angular/core';
import type { ConversationRecord } from '@domains/chat/conversation-record';
import { ConversationsService } from '@domains/chat/conversations.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ServicesProvider } from '@core/rest/services-provider';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { FormControl, FormGroup } from '@angular/forms';

export interface Reason {
  value: string;
  label: string;
}

/** What both modals have that keep somebody away. */
@Directive()
export abstract class BlockModal {
  protected readonly conversations = inject(ConversationsService);
  protected readonly services = inject(ServicesProvider);
  protected readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly isConsumer = inject(AuthService).userIs('consumer');
  protected readonly close = injectCloseOwnModal();
  private isSending = false;

  readonly conversation = input.required<ConversationRecord>();
  protected readonly other = computed(() => this.conversation().otherUser);

  protected readonly blockReasons = signal<Reason[]>([]);
  protected readonly unblockReasons = signal<Reason[]>([]);
  protected readonly form = new FormGroup({
    reason: new FormControl('', { nonNullable: true }),
    comment: new FormControl('', { nonNullable: true }),
  });
  protected readonly unblockUserForm = new FormGroup({ reason: new FormControl('', { nonNullable: true }) });

  /** The modal, and the sheet from which it was opened, would lie over the profile. */
  protected async openProfile(): Promise<void> {
    if (!this.isConsumer || !(await this.overlays.makeRoom())) return;
    await this.navController.navigateForward(`/search/view/${this.other()?.id}`);
  }

  /** Each reason is optional: without the list people can still go on. */
  protected async loadBlockReasons(type: string): Promise<void> {
    const values = await this.conversations.getType(type);
    this.blockReasons.set(values.map(({ name, description }) => ({ value: name, label: description })));
  }

  protected async loadUnblockReasons(): Promise<void> {
    const reasons = await this.services.getUnblockUserReasons(Number(this.other()?.id));
    this.unblockReasons.set(Object.entries(reasons).map(([value, label]) => ({ value, label })));
  }

  /** One at a time, since nothing covers the button. A failure is told, and the modal stays. */
  protected async attempt(work: () => Promise<unknown>): Promise<boolean> {
    if (this.isSending) return false;
    this.isSending = true;
    try {
      await work();
      return true;
    } catch (failure) {
      await this.overlays.tellFailure(failure);
      return false;
    } finally {
      this.isSending = false;
    }
  }
}
