import { Component, inject } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { OverlaysService } from '@core/overlays/overlays.service';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';

/**
 * Offers a client to write to everybody else who applied for a job. A popover, whose result is the text; the back end sends
 * it.
 */
@Component({
  selector: 'app-agreement-notify-workers',
  imports: [ButtonComponent, InputComponent, IonTextarea, ReactiveFormsModule],
  template: `
    <h2 class="h4">Contact all the other people who applied for this job?</h2>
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
    <div class="buttons stacked">
      <zelvo-button expand="block" (onClick)="close(message.value)">Send message to all other applicants</zelvo-button>
      <zelvo-button category="outline" expand="block" (onClick)="close()">I’ll contact them individually</zelvo-button>
    </div>
  `,
  styleUrl: './follow-up-popover.scss',
  styles: `
    zelvo-input {
      --zv-input-padding-start: 0;
      --zv-input-padding-end: 0;
    }
  `,
})
export class AgreementNotifyWorkersComponent {
  private readonly overlays = inject(OverlaysService);
  protected readonly message = new FormControl(
    'Thanks for your reply to my job. I’m currently trialling someone for the position.\n\nI may be in contact again if the situation changes.',
    { nonNullable: true },
  );

  protected close(message?: string): void {
    void this.overlays.closePopover(message);
  }
}
