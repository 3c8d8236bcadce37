import { Component, model } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';

/** Stands at the end of a password field and shows or hides what was typed. */
@Component({
  selector: 'app-password-toggle',
  imports: [IonIcon],
  template: `
    <!-- A press leaves the focus where it is: the kit would scroll to a field that gets it, away from under the finger. -->
    <button
      type="button"
      aria-label="Show/hide"
      (click)="isHidden.set(!isHidden())"
      (mousedown)="$event.preventDefault()"
    >
      <ion-icon aria-hidden="true" [name]="isHidden() ? 'zv-eye-line' : 'zv-eye-off-line'" />
      {{ isHidden() ? 'Show' : 'Hide' }}
    </button>
  `,
  styleUrl: './password-toggle.component.scss',
})
export class PasswordToggleComponent {
  readonly isHidden = model.required<boolean>();
}
