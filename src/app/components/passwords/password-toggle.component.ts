import { Component, model } from '@angular/core';

/**
 * Stands at the end of a password field and shows or hides what was typed. It is plain, without a button or an icon of the
 * kit, as the first screen that people wait for has one.
 */
@Component({
  selector: 'app-password-toggle',
  template: `
    <button type="button" aria-label="Show/hide" [class.is-hidden]="isHidden()" (click)="isHidden.set(!isHidden())">
      {{ isHidden() ? 'Show' : 'Hide' }}
    </button>
  `,
  styleUrl: './password-toggle.component.scss',
})
export class PasswordToggleComponent {
  readonly isHidden = model.required<boolean>();
}
