import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { InputComponent } from '@shared/input/input.component';
import { SheetComponent } from '@shared/sheet/sheet.component';

/** Offers a client to write to everybody else who applied for a job. The text is its result; the back end sends it. */
@Component({
  selector: 'app-agreement-notify-workers',
  imports: [InputComponent, IonTextarea, ReactiveFormsModule, SheetComponent],
  template: `
    <app-sheet
      title="Contact all the other people who applied for this job?"
      cancelLabel="I’ll contact them individually"
      doneLabel="Send message to all other applicants"
      (cancel)="closeModal()"
      (done)="closeModal(message.value)"
    >
      <zelvo-input class="ion-no-margin">
        <ion-textarea
          aria-label="Message"
          autocapitalize="sentences"
          autocomplete="on"
          autocorrect="on"
          spellcheck
          [formControl]="message"
          [rows]="7"
        />
      </zelvo-input>
    </app-sheet>
  `,
  styles: `
    zelvo-input {
      --zv-input-padding-start: 0;
      --zv-input-padding-end: 0;
      padding-top: 0.75rem;
    }
  `,
})
export class AgreementNotifyWorkersComponent {
  readonly closeModal = injectCloseOwnModal<string>();
  protected readonly message = new FormControl(
    'Thanks for your reply to my job. I’m currently trialling someone for the position.\n\nI may be in contact again if the situation changes.',
    { nonNullable: true },
  );
}
