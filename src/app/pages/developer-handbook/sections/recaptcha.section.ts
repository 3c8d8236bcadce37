/*
 * Explains the reCAPTCHA field and shows a working one. The form belongs to the handbook page, so
 * the value lands in that page's reCaptchaForm and not in this section.
 */
import { Component, inject } from '@angular/core';
import { RecaptchaComponent } from '@shared/recaptcha/recaptcha.component';
import { SharedModule } from '@shared/shared.module';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

/**
 * The name reCaptcha must exist as a control in the page's form, or Angular throws. In the notice,
 * the inner radius follows from the outer: 8px less 2px of padding gives 6px, which is 0.375rem at
 * a root size of 16px.
 */
@Component({
  selector: 'app-recaptcha-section',
  imports: [RecaptchaComponent, SharedModule],
  template: `
    <p>A reCAPTCHA in a form checks that a human fills it in.</p>
    <p>
      It stands inside a form whose group has a boolean control, here "reCaptcha", and writes its value into that
      control by itself.
    </p>
    <h3>Example</h3>
    <pre><code>{{ snippet }}</code></pre>
    <h3>Output</h3>
    <form [formGroup]="page.reCaptchaForm">
      <app-recaptcha formControlName="reCaptcha" />
    </form>
    <div class="notice">
      <h3>Important Notes</h3>
      <p>The screen that uses it imports it together with the forms module: the shared module doesn't bring it.</p>
    </div>
  `,
  styles: `
    .notice {
      margin-top: 1.5rem;
      padding: 2px;
      border-radius: 0.5rem;
      background: var(--zv-red-500);

      h3 {
        margin: 0.5rem 1rem;
        color: var(--zv-red-500-contrast);
      }

      p {
        margin: 0;
        padding: 1rem;
        border-radius: 0 0 0.375rem 0.375rem;
        background: var(--zv-white-0);
      }
    }
  `,
})
export default class RecaptchaSection {
  protected readonly page = inject(DeveloperHandbookComponent);
  /**
   * Shown as text; it repeats the live tag by hand.
   */
  protected readonly snippet = '<app-recaptcha formControlName="reCaptcha" />';
}
