import { Component } from '@angular/core';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { AccountBasePage } from '@components/accounts/account-base.page';
import { SetPasswordComponent } from '@components/passwords/set-password.component';
import { IonInput } from '@ionic/angular/ion-input';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { emailValidator } from '@shared/validators/email.validator';

/** What people sign in with. */
@Component({
  selector: 'app-credentials',
  imports: [HeadingComponent, InputComponent, IonInput, ReactiveFormsModule, SetPasswordComponent, StepFrame],
  templateUrl: './credentials.page.html',
  styles: 'zelvo-heading { margin-top: 1.5rem; }',
})
export class CredentialsPage extends AccountBasePage {
  readonly form;
  protected readonly email;

  constructor() {
    super('credentials', 'Account');
    this.loadAccountData();
    this.form = this.fb.nonNullable.group({
      email: [this.user?.email ?? '', [Validators.required, emailValidator]],
    });
    this.email = this.form.controls.email;
  }
}
