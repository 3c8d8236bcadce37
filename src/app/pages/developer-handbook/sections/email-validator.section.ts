import { Component, inject } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { SharedModule } from '@shared/shared.module';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

@Component({
  selector: 'app-email-validator-section',
  imports: [IonInput, SharedModule],
  template: `
    <p>The app's own validators live together in <code>src/app/shared/validators</code>. Import them from there.</p>
    <h3>Email validator</h3>
    <p>It knows these formats, and each of them is invalid when a person types it:</p>
    <ul>
      @for (text of invalid; track text) {
        <li>{{ text }}</li>
      }
    </ul>
    <h4>Example</h4>
    <pre><code>{{ snippets.import }}</code></pre>
    <pre><code>{{ snippets.form }}</code></pre>
    <p>
      For an invalid value the validator returns the object <code>{{ snippets.result }}</code>.
    </p>
    <form class="example flush" [formGroup]="page.emailForm">
      @let email = page.emailForm.controls.email;
      <zelvo-input label="Email (optional)">
        <ion-input type="email" placeholder="Enter an email" formControlName="email" />
        @if (email.hasError('invalidEmail')) {
          <p class="warn">Please provide a valid email address</p>
        }
      </zelvo-input>
    </form>
  `,
})
export default class EmailValidatorSection {
  protected readonly page = inject(DeveloperHandbookComponent);
  protected readonly invalid = ['sample', 'sample@', 'sample@sample', 'sample@sample.'];
  protected readonly snippets = {
    import: "import { emailValidator } from '@shared/validators/email.validator';",
    form: `loginForm = this.fb.group({
  email: [
    '',
    [Validators.required, emailValidator],
  ],
});`,
    result: '{ invalidEmail: true }',
  };
}
