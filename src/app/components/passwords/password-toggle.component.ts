import { Component, model } from '@angular/core';

/**
 * Stands at the end of a password field and shows or hides what was typed. It is plain, without a button of the kit or a
 * picture to fetch, as the first screen that people wait for has one.
 */
@Component({
  selector: 'app-password-toggle',
  template: `
    <!-- A press leaves the focus where it is: the kit would scroll to a field that gets it, away from under the finger. -->
    <button
      type="button"
      aria-label="Show/hide"
      (click)="isHidden.set(!isHidden())"
      (mousedown)="$event.preventDefault()"
    >
      <svg aria-hidden="true" viewBox="0 0 512 512">
        <path
          d="M34 265a17 17 0 0 1 0-18C97 157 178 112 256 112c92 0 173 60 222 135a17 17 0 0 1 0 18c-49 75-130 135-222 135S83 341 34 265"
        />
        <circle cx="256" cy="256" r="80" />
        @if (!isHidden()) {
          <path d="m80 80 352 352" />
        }
      </svg>
      {{ isHidden() ? 'Show' : 'Hide' }}
    </button>
  `,
  styleUrl: './password-toggle.component.scss',
})
export class PasswordToggleComponent {
  readonly isHidden = model.required<boolean>();
}
