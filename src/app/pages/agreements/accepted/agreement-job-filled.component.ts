import { Component, inject } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { OverlaysService } from '@core/overlays/overlays.service';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';

/** Asks a client who has just accepted an agreement whether the job behind it is filled. A popover. */
@Component({
  selector: 'app-agreement-job-filled',
  imports: [ButtonComponent, IonIcon, RadioGroupComponent, ReactiveFormsModule],
  template: `
    <p><ion-icon name="zv-checkmark-circle-2-line" aria-hidden="true" />Agreement accepted</p>
    <h2 class="h4">Mark the job as filled?</h2>
    <zv-radio-group [formControl]="action" [options]="actions" />
    <div class="buttons"><zelvo-button expand="block" (onClick)="close()">Update</zelvo-button></div>
  `,
  styleUrl: './follow-up-popover.scss',
  styles: `
    p {
      display: flex;
      gap: 0.5rem;
      margin: 0 0 0.5rem;
    }
    ion-icon {
      flex: none;
      width: 1.5rem;
      height: 1lh;
      color: var(--zv-green-500);
    }
  `,
})
export class AgreementJobFilledComponent {
  private readonly overlays = inject(OverlaysService);
  protected readonly action = new FormControl(true, { nonNullable: true });
  protected readonly actions = [
    { name: 'Yes, no other workers are needed', id: true },
    { name: 'No, I’m looking for other workers as well', id: false },
  ];

  protected close(): void {
    void this.overlays.closePopover(this.action.value);
  }
}
