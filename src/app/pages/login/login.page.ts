import { Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { AccountService } from '@core/account/account.service';
import { describeFailure, isRequestEnded } from '@core/api';
import { JobsService } from '@core/jobs/jobs.service';
import { BasePage } from '@core/overlays/base-page';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { StorageService } from '@core/storage/storage.service';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { PasswordToggleComponent } from '@components/password/password-toggle.component';
import { emailValidator } from '@shared/validators/email.validator';

@Component({
  selector: 'app-login',
  imports: [IonButton, IonContent, IonInput, PasswordToggleComponent, ReactiveFormsModule],
  templateUrl: './login.page.html',
})
export class LoginPage extends BasePage {
  private readonly auth = inject(AuthService);
  private readonly accountService = inject(AccountService);
  private readonly jobsService = inject(JobsService);
  private readonly storage = inject(StorageService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);

  protected readonly form = this.fb.nonNullable.group({
    email: ['', [Validators.required, emailValidator]],
    password: ['', Validators.required],
  });
  protected readonly isSubmitted = signal(false);
  protected readonly isPasswordHidden = signal(true);

  constructor() {
    super('LoginPage');
  }

  ionViewWillEnter(): void {
    void this.auth.logout();
  }

  protected async logIntoApp(): Promise<void> {
    this.isSubmitted.set(true);
    if (this.form.invalid) return;
    this.form.patchValue({ email: this.form.getRawValue().email.toLowerCase() });
    await this.overlays.busy('Logging in...', () => this.signIn());
  }

  private async signIn(): Promise<void> {
    try {
      await this.auth.login(this.form.getRawValue());
    } catch (failure) {
      if (!isRequestEnded(failure)) {
        await this.showAlert('Login Error', 'Please check your email and password and try again');
      }
      return;
    }
    const claims = this.auth.getUser()?.custom;
    if (this.auth.userIs('carer') && claims?.approved && claims.first_mobile_login) void this.setFlexAvailability(true);
    await this.handleOthers();
    this.analytics.track('login');
  }

  private async handleOthers(): Promise<void> {
    if (this.auth.userIs('consumer') || this.auth.userIs('carer')) return this.dismiss();
    await this.navController.navigateRoot('/logout');
    await this.showAlert('Notice', 'This app is currently restricted to care workers and clients');
  }

  /** Loads the account before the way home asks for it, since a refused way would leave the person without a word. */
  private async dismiss(): Promise<void> {
    try {
      await this.accountService.account();
    } catch (failure) {
      if (!isRequestEnded(failure)) {
        await this.showAlert('Error', 'Unable to perform action. Please try again later');
      }
      return;
    }
    await this.navController.navigateRoot('tabs/home');
  }

  /** Works beside the way home. What counts is the answer: the back end may have refused. */
  private async setFlexAvailability(value: boolean): Promise<void> {
    try {
      const answer = await this.auth.inThisSession(this.jobsService.setUserAvailability(value));
      if (answer) await this.storage.set('flex_enabled', answer.response === true);
    } catch (failure) {
      console.error('Last Minute availability was not switched on: ' + describeFailure(failure));
    }
  }
}
