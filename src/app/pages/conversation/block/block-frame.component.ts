import { Component, input, output } from '@angular/core';
import { type FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import type { ConversationRecord } from '@domains/chat/conversation-record';
import type { Reason } from './block-modal';

/** Asks why, and whether it is meant. */
@Component({
  selector: 'app-block-frame',
  imports: [
    ButtonComponent,
    HeadingComponent,
    InputComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    IonToolbar,
    ModalBackComponent,
    ReactiveFormsModule,
    UserAvatarGqlComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><app-modal-back /></ion-buttons>
        <button type="button" class="person" (click)="openProfile.emit()">
          <user-avatar-gql [size]="32" [avatar]="other()?.avatar" [name]="other()?.displayName" />
          {{ other()?.displayName }}
        </button>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="column">
        <zelvo-heading heading="h2" color="purple-500">{{ heading() }}</zelvo-heading>
        <p>{{ text() }}</p>
        <form [formGroup]="form()">
          <zelvo-input label="Reason (optional)">
            <ion-select formControlName="reason" placeholder="Select an option">
              @for (reason of reasons(); track reason.value) {
                <ion-select-option [value]="reason.value">{{ reason.label }}</ion-select-option>
              }
            </ion-select>
          </zelvo-input>
          @if (form().get('comment')) {
            <zelvo-input label="Leave a note (optional)">
              <ion-textarea
                autocapitalize="sentences"
                autocorrect="on"
                formControlName="comment"
                placeholder="Provide more details"
                [autoGrow]="true"
                [rows]="7"
                [spellcheck]="true"
              />
            </zelvo-input>
          }
        </form>
      </div>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <div class="buttons">
          <zelvo-button category="outline" expand="block" (onClick)="cancel.emit()">Cancel</zelvo-button>
          <zelvo-button expand="block" throttleTime="900" (onClick)="confirm.emit()">{{ action() }}</zelvo-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    .person {
      display: flex;
      align-items: center;
      gap: 0.5rem;
      min-height: 2.75rem;
      border: 0;
      background: none;
      color: inherit;
      font: inherit;
      font-weight: 700;
    }
    .column {
      max-width: 40rem;
      margin: 1.5rem auto;
    }
    .column > :not(form) {
      display: block;
      margin: 0 1rem 0.5rem;
    }
  `,
})
export class BlockFrameComponent {
  readonly other = input<ConversationRecord['otherUser']>();
  readonly heading = input.required<string>();
  readonly text = input.required<string>();
  readonly form = input.required<FormGroup>();
  readonly reasons = input.required<Reason[]>();
  readonly action = input.required<string>();
  readonly openProfile = output();
  readonly cancel = output();
  readonly confirm = output();
}
