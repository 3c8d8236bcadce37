import { Component, inject, input, type OnInit } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import type { ChatChannel } from '@domains/chat/chat-client';
import { ChatService } from '@domains/chat/chat.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonInput } from '@ionic/angular/ion-input';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { InputComponent } from '@shared/input/input.component';

/** Gives a group another name. */
@Component({
  selector: 'app-edit-group',
  imports: [ButtonComponent, DialogFrameComponent, InputComponent, IonInput, ReactiveFormsModule],
  template: `
    <app-dialog-frame title="Edit group details" isEdgeToEdge>
      <zelvo-input label="Group name">
        <p class="description">
          Name your group, for example '{{ sendbirdUser()?.nickname }}'s Monday transport team'.
        </p>
        <ion-input autocapitalize="sentences" placeholder="Enter group name" [formControl]="name" />
        <p class="warn">Group name can't be blank</p>
      </zelvo-input>
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="close()">Cancel</zelvo-button>
        <zelvo-button expand="block" throttleTime="900" (onClick)="updateGroup()">Save</zelvo-button>
      </div>
    </app-dialog-frame>
  `,
})
export class EditGroupComponent implements OnInit {
  private readonly chatService = inject(ChatService);
  private readonly overlays = inject(OverlaysService);
  protected readonly close = injectCloseOwnModal();

  readonly channel = input.required<ChatChannel>();
  protected readonly name = new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, Validators.pattern(/\S/)],
  });
  protected readonly sendbirdUser = toSignal(this.chatService.getSendBirdUser());

  ngOnInit(): void {
    this.name.setValue(this.channel().name);
  }

  protected async updateGroup(): Promise<void> {
    this.name.markAsTouched();
    if (this.name.invalid) return;
    try {
      if (this.name.value.trim() !== this.channel().name) {
        await this.overlays.busy('Loading...', () =>
          this.chatService.updateGroupDetails(this.channel(), this.name.value),
        );
      }
      await this.close();
    } catch (failure) {
      await this.overlays.tellFailure(failure, failure instanceof Error ? failure.message : undefined);
    }
  }
}
