import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonIcon } from '@shared/icons/icon.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { SheetComponent } from '@shared/sheet/sheet.component';

/** Asks a client who has just accepted an agreement whether the job behind it is filled. */
@Component({
  selector: 'app-agreement-job-filled',
  imports: [IonIcon, RadioGroupComponent, ReactiveFormsModule, SheetComponent],
  template: `
    <app-sheet title="Mark the job as filled?" cancelLabel="" doneLabel="Update" (done)="closeModal(action.value)">
      <p above class="before"><ion-icon name="zv-checkmark-circle-2-fill" aria-hidden="true" />Agreement accepted</p>
      <zv-radio-group [formControl]="action" [options]="actions" />
    </app-sheet>
  `,
  styles: `
    .before {
      display: flex;
      gap: 0.5rem;
      margin: 0 0 0.5rem;
      color: var(--zv-green-500);
      font-weight: 600;
    }
    ion-icon {
      width: 1.5rem;
      height: 1lh;
    }
    zv-radio-group {
      margin-top: 0.75rem;
    }
  `,
})
export class AgreementJobFilledComponent {
  readonly closeModal = injectCloseOwnModal<boolean>();
  protected readonly action = new FormControl(true, { nonNullable: true });
  protected readonly actions = [
    { name: 'Yes, no other workers are needed', id: true },
    { name: 'No, I’m looking for other workers as well', id: false },
  ];
}
