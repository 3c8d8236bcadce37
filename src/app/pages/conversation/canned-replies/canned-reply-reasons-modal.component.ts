import { Component, computed, inject, input } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { ChatDialogsService } from '@domains/chat/chat-dialogs.service';
import { ConversationsService, type CannedReply } from '@domains/chat/conversations.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { InputComponent } from '@shared/input/input.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';

/** Asks a worker why a job didn't suit. */
@Component({
  selector: 'app-canned-reply-reasons-modal',
  imports: [
    ButtonComponent,
    DialogFrameComponent,
    InputComponent,
    IonButtons,
    ModalBackComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  template: `
    <app-dialog-frame title="Help us understand" wayOut="none" [leave]="skip">
      <ion-buttons slot="start"><app-modal-back icon="zv-close" ariaLabel="close" [leave]="skip" /></ion-buttons>
      <form [formGroup]="form">
        <zelvo-input noBorder size="large" label="Why wasn’t the job right for you?">
          <p class="description">This information isn’t shared with the client.</p>
          <zv-radio-group formControlName="selectedReason" size="medium" [options]="options()" />
          <p class="warn">Please select an answer</p>
        </zelvo-input>
      </form>
      <div class="buttons">
        <zelvo-button expand="block" size="large" (onClick)="dismiss(false)">Done</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
})
export class CannedReplyReasonsModal {
  private readonly conversations = inject(ConversationsService);
  private readonly overlays = inject(OverlaysService);
  private readonly dialogs = inject(ChatDialogsService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly showFirstError = injectShowFirstError();
  private readonly flight = new SingleFlight();

  readonly reasons = input.required<NonNullable<CannedReply['options']>>();
  readonly conversationId = input.required<string>();
  readonly jobId = input.required<string>();
  readonly quickReplyId = input.required<string>();

  protected readonly options = computed(() => this.reasons().map(({ id, linkText }) => ({ id, name: linkText })));
  protected readonly skip = () => this.dismiss(true);
  protected readonly form = new FormGroup({ selectedReason: new FormControl('', Validators.required) });

  /** Who only wants to leave can do so at once, and what failed is told after that. */
  protected dismiss(isForced: boolean): Promise<void> {
    return this.flight.run(async () => {
      this.form.markAllAsTouched();
      const { selectedReason } = this.form.value;
      if (!selectedReason && !isForced) return this.showFirstError();
      const quickReplyId = selectedReason || this.quickReplyId();
      const record = () =>
        this.conversations.postReasonForCannedReply({
          conversationId: this.conversationId(),
          postedJobId: this.jobId(),
          quickReplyId,
        });
      if (isForced) await this.closeModal();
      try {
        await (isForced ? record() : this.overlays.busy('Loading...', record));
      } catch (failure) {
        return this.overlays.tellFailure(failure, 'Unable to process.');
      }
      if (!isForced) await this.closeModal();
      const key = this.reasons().find(({ id }) => id === selectedReason)?.key;
      if (key === 'not_looking' || key === 'unavailable_at_times') await this.dialogs.promptAvailability();
    });
  }
}
