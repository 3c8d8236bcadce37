import { Component, computed, inject, input } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { ConversationsService, type QuickReply } from '@domains/chat/conversations.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { SingleFlight } from '@core/util/single-flight';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';

/** Asks a worker why a job didn't suit. */
@Component({
  selector: 'app-canned-reply-reasons-modal',
  imports: [
    ButtonComponent,
    InputComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          <ion-button (click)="dismiss(true)"
            ><ion-icon slot="icon-only" name="zv-close" aria-label="close"
          /></ion-button>
        </ion-buttons>
        <ion-title><h1>Help us understand</h1></ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <form [formGroup]="form">
        <zelvo-input noBorder size="large" label="Why wasn’t the job right for you?">
          <p class="description">This information isn’t shared with the client.</p>
          <zv-radio-group formControlName="selectedReason" size="medium" [options]="options()" />
          <p class="warn">Please select an answer</p>
        </zelvo-input>
      </form>
    </ion-content>
    <ion-footer>
      <ion-toolbar class="ion-padding">
        <zelvo-button expand="block" size="large" (onClick)="dismiss(false)">Done</zelvo-button>
      </ion-toolbar>
    </ion-footer>
  `,
})
export class CannedReplyReasonsModal {
  private readonly conversations = inject(ConversationsService);
  private readonly overlays = inject(OverlaysService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly showFirstError = injectShowFirstError();
  private readonly flight = new SingleFlight();

  readonly reasons = input.required<NonNullable<QuickReply['options']>>();
  readonly conversationId = input.required<string>();
  readonly jobId = input.required<string>();
  readonly quickReplyId = input.required<string>();

  protected readonly options = computed(() => this.reasons().map(({ id, linkText }) => ({ id, name: linkText })));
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
      if (key === 'not_looking' || key === 'unavailable_at_times') await this.promptAvailability();
    });
  }

  private async promptAvailability(): Promise<void> {
    const { UpdateAvailabilityPromptModalComponent } = await import('./update-availability-prompt-modal.component');
    await this.overlays.modal({ component: UpdateAvailabilityPromptModalComponent, cssClass: 'fullpage-modal' });
  }
}
