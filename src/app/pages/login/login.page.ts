import { Component, inject, Injector, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { Router } from '@angular/router';
import { describeFailure } from '@core/api';
import { brandImage } from '@core/config/app-config';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { BasePage } from '@core/overlays/base-page';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import type { Dismissal } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { PasswordToggleComponent } from '@components/passwords/password-toggle.component';
import { ButtonComponent } from '@shared/button/button.component';
import { InputComponent } from '@shared/input/input.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { emailValidator } from '@shared/validators/email.validator';
import { defer, firstValueFrom, type Observable, ReplaySubject, switchMap } from 'rxjs';
import { signInFailed } from './sign-in-failed';

const expectationFlag = 'activation_sp_expectation_management';
const workerSignUp = {
  short: 'register/worker/worker-type',
  withExpectations: 'register/worker/worker-expectation-management',
};

@Component({
  selector: 'app-login',
  // Not the whole kit: this is the first screen that people wait for.
  imports: [ButtonComponent, InputComponent, IonContent, IonInput, PasswordToggleComponent, ReactiveFormsModule],
  templateUrl: './login.page.html',
  styleUrl: './login.page.scss',
})
export class LoginPage extends BasePage {
  private readonly injector = inject(Injector);
  private readonly auth = inject(AuthService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  private readonly router = inject(Router);
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly utilityService = inject(UtilityService);

  protected readonly logo = brandImage('logo.svg');
  protected readonly form = this.fb.nonNullable.group({
    email: ['', [Validators.required, emailValidator]],
    password: ['', Validators.required],
  });
  protected readonly isSubmitted = signal(false);
  protected readonly isPasswordHidden = signal(true);
  protected readonly firstPageRoute = signal(workerSignUp.short);

  /** A second press starts nothing while the first one's indicator or dialog is still on its way. */
  private readonly running = new SingleFlight();
  /**
   * Signing in, and what leaves this screen or lies over it, waits for the end of the last session, which clears the
   * device and ends here. The screen can be used before its visit has begun, while another page is still on its way.
   */
  private visit = new ReplaySubject<Promise<void>>(1);
  private readonly showFirstError = injectShowFirstError();
  /** The address for which a password reset was begun but not yet asked for. */
  private email = '';

  constructor() {
    super();
    inject(FeatureFlagFacade)
      .isFeatureEnabled$([expectationFlag])
      .pipe(takeUntilDestroyed())
      .subscribe(flags =>
        this.firstPageRoute.set(flags[expectationFlag] ? workerSignUp.withExpectations : workerSignUp.short),
      );
  }

  /** Whoever sees this screen is signed out. */
  ionViewWillEnter(): void {
    this.visit.next(this.auth.logout());
  }

  /** The page lives on below the sign-up, and the next visitor may come back to it. */
  override ionViewDidLeave(): void {
    super.ionViewDidLeave();
    this.visit = new ReplaySubject(1);
    this.form.reset();
    this.email = '';
    this.isSubmitted.set(false);
    this.isPasswordHidden.set(true);
  }

  /**
   * Text that the system filled in counts as typed, though the kit's field may not have noticed it. Setting typed text
   * again would undo what was found wrong with it.
   */
  protected takeOver(field: 'email' | 'password', change: Event): void {
    const control = this.form.controls[field];
    const { value } = change.target as HTMLInputElement;
    if (value !== control.value) control.setValue(value);
  }

  protected async logIntoApp(): Promise<void> {
    this.isSubmitted.set(true);
    this.form.markAllAsTouched(); // screen readers, too, hear which fields are wrong
    if (!this.form.valid) return this.showFirstError();
    this.form.patchValue({ email: this.form.getRawValue().email.toLowerCase() });
    await this.running.run(() => this.overlays.busy('Logging in...', () => this.signIn()));
  }

  protected forgotPassword(): Promise<void> {
    return this.running.run(async () => {
      await firstValueFrom(this.visit);
      try {
        const dialog = this.getEmailValidationDialog$();
        this.email ||= (await firstValueFrom(dialog, { defaultValue: undefined }))?.data ?? '';
        if (this.email) await this.openPasswordResetDialog();
      } catch (failure) {
        await this.overlays.tellFailure(failure); // without a network a browser can't load the dialogs
      }
    });
  }

  protected openSignUp(route: string): Promise<void> {
    return this.running.run(async () => {
      await firstValueFrom(this.visit);
      if (!this.router.url.startsWith('/login')) return; // a second press, while the next page is still coming in
      const isWorker = Object.values(workerSignUp).includes(route);
      this.analytics.track('application_progress', {
        application_type: isWorker ? 'worker' : 'unsure',
        application_step: isWorker ? 1 : 0,
      });
      if (isWorker) this.analytics.track('application_start_worker');
      await this.navController.navigateForward(route);
    });
  }

  private async signIn(): Promise<void> {
    const credentials = this.form.getRawValue();
    try {
      await firstValueFrom(this.visit);
      await this.auth.login(credentials);
    } catch (failure) {
      return this.showFailure(failure, credentials.email);
    }
    const claims = this.auth.getUser()?.custom;
    if (this.auth.userIs('carer') && claims?.approved && claims.first_mobile_login) void this.becomeAvailable();
    await this.handleOthers();
    this.analytics.track('login');
  }

  private async showFailure(failure: unknown, email: string): Promise<void> {
    if ((failure as { error?: { code?: string } }).error?.code !== 'ACCOUNT_LOCKED') {
      const words = signInFailed(failure, 'Please check your email and password and try again');
      return this.overlays.tellFailure(failure, words);
    }
    await this.overlays.alert({
      header: 'Your account is locked',
      message: 'Your account is locked due to failed login attempts. Check your email for unlocking instructions.',
      buttons: [{ text: 'Resend Email', handler: () => void this.resendUnlockInstruction(email) }, { text: 'OK' }],
    });
  }

  private async resendUnlockInstruction(email: string): Promise<void> {
    try {
      const answer = await this.overlays.busy('Loading...', () => this.auth.resetUnlockInstruction(email));
      if (!answer) throw new Error('No e-mail was sent');
      await this.utilityService.successToast(answer);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  /** Sends the person on by account type. */
  private async handleOthers(): Promise<void> {
    if (this.auth.userIs('consumer') || this.auth.userIs('carer')) return this.dismiss();
    if (this.auth.userIs('admin')) return this.showLoginAsModal();
    await this.navController.navigateRoot('/logout');
    await this.overlays.alert(notice('Notice', 'This app is currently restricted to care workers and clients'));
  }

  private async dismiss(): Promise<void> {
    // In the place of this screen: a step back to it would sign out.
    await this.navController.navigateRoot('tabs/home', { replaceUrl: true });
  }

  private async showLoginAsModal(): Promise<void> {
    const { LoginAsComponent } = await import('./login-as.component');
    const modal = await this.overlays.modal({
      component: LoginAsComponent,
      htmlAttributes: { 'aria-label': 'Login as' },
    });
    void modal.closed.then(({ data }) => (data ? this.dismiss() : undefined));
  }

  /** For Last Minute jobs. Works beside the way home. */
  private async becomeAvailable(): Promise<void> {
    try {
      const { LastMinuteAvailabilityService } = await import('@domains/availability/last-minute-availability.service');
      await this.injector.get(LastMinuteAvailabilityService).change(true);
    } catch (failure) {
      console.error('Last Minute availability was not switched on: ' + describeFailure(failure));
    }
  }

  private getEmailValidationDialog$(): Observable<Dismissal<string>> {
    return defer(() => import('./email-validation.component')).pipe(
      switchMap(({ EmailValidationComponent }) =>
        this.modalDialogService.addDialogToQueue({
          component: EmailValidationComponent,
          cssClass: 'fullpage-modal',
        }),
      ),
    );
  }

  private async openPasswordResetDialog(): Promise<void> {
    const { PasswordResetComponent } = await import('./password-reset.component');
    const dialog$ = this.modalDialogService.addDialogToQueue<boolean>({
      component: PasswordResetComponent,
      cssClass: 'fullpage-modal',
      componentProps: { modalData: this.email },
    });
    if ((await firstValueFrom(dialog$, { defaultValue: undefined }))?.data) this.email = '';
  }
}
