import { Component, input } from '@angular/core';
import { QuietModalComponent } from '@shared/quiet-page/quiet-modal.component';

@Component({
  selector: 'app-add-contact',
  imports: [QuietModalComponent],
  template: '<app-quiet-modal title="Contact details" />',
})
export class AddContactComponent {
  /** The place in the client's list of contacts, from 1, when one is changed over a support note. */
  readonly actionsFromShiftNote = input<{ currentStep: number; action: 'add' | 'update' }>();
}
