import { Component, DestroyRef, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute, type CanDeactivateFn } from '@angular/router';
import { GraphQlErrorCode, hasGraphQlErrorCode, reasonIn } from '@core/api';
import { brandImage } from '@core/config/app-config';
import { InvitationsService } from '@domains/invitations/invitations.service';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { notice } from '@core/overlays/plain-alerts';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { IonCard } from '@ionic/angular/ion-card';
import { IonCardContent } from '@ionic/angular/ion-card-content';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { PersonNameDirective } from '@shared/forms/person-name.directive';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { emailValidator } from '@shared/validators/email.validator';
import { firstNameRules, lastNameRules } from '@shared/validators/person-name';
import { clientProgress, workerProgress } from '../application-progress';
import { RegisterBasePage } from '../register-base.page';
import { WorkerSegmentationQuestionComponent } from '../worker-segmentation/worker-segmentation-question.component';

const workerWaitMs = 5000;
const invitationReadMs = 10_000;
const workerUnavailable = {
  header: 'Worker unavailable',
  message: 'This worker is currently unavailable. Please try again later.',
};

/** Signs the new person in and leads them into the app; a client may invite a worker first. */
@Component({
  selector: 'app-registration-successful',
  imports: [
    BannerComponent,
    ButtonComponent,
    HeadingComponent,
    InputComponent,
    IonCard,
    IonCardContent,
    IonInput,
    PersonNameDirective,
    ReactiveFormsModule,
    StepFrame,
  ],
  templateUrl: './registration-successful.component.html',
  styleUrl: './registration-successful.component.scss',
})
export class RegistrationSuccessfulComponent extends RegisterBasePage {
  private readonly auth = inject(AuthService);
  private readonly analytics = inject(AnalyticsService);
  private readonly invitationsService = inject(InvitationsService);
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly navController = inject(NavController);
  private readonly utilityService = inject(UtilityService);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly picture = brandImage('account-created.svg');
  protected readonly isClient = this.account.account_type === 'consumer';
  protected readonly userAlreadyExist = !!this.account.userAlreadyExist;
  protected readonly voucher = this.isVoucherApplied() ? this.account.voucher : null;
  protected readonly showInvite = signal(false);
  protected readonly inviteSuccessMsg = signal('');
  private readonly isSignedIn = toSignal(this.auth.isUserLoggedIn$, { requireSync: true });
  private timer?: ReturnType<typeof setTimeout>;
  /** Only whoever mistyped the address has something to correct. */
  protected readonly back = this.userAlreadyExist ? undefined : () => this.loginAndRedirect();
  readonly form = this.fb.nonNullable.group({
    first_name: ['', firstNameRules],
    last_name: ['', lastNameRules],
    email: ['', [Validators.required, emailValidator]],
  });

  constructor() {
    super('registration-successful', inject(ActivatedRoute).snapshot.params['type']);
    if (!this.isOpen || this.userAlreadyExist) return;
    if (this.isClient) this.showInvite.set(true);
    else this.later(workerWaitMs, () => this.loginAndRedirect());
    this.destroyRef.onDestroy(() => clearTimeout(this.timer));
  }

  /** An invitation has signed the client in already, whatever became of it. */
  protected loginAndRedirect(): Promise<void> {
    let isSignedIn = this.isSignedIn();
    return this.submitStep({
      save: async () => void (isSignedIn ||= await this.loginUser()),
      refused: failure => this.startAgain(failure),
      then: () => {
        if (isSignedIn && !this.isClient) this.askForReasons();
        return this.redirectToBase(true);
      },
    });
  }

  /** For ways back that pass the header by. */
  mayGoBack(): boolean {
    void this.back?.();
    return !this.back;
  }

  protected inviteWorker(): Promise<void> {
    return this.submitStep({
      check: () => {
        const isComplete = this.isComplete();
        if (!isComplete) void this.overlays.alert(notice('Error', 'Some form fields are incomplete'));
        return isComplete;
      },
      save: async () => {
        if (!(await this.loginUser())) throw new Error('The sign-in gave no session');
        await this.invitationsService.create(this.form.getRawValue());
      },
      refused: failure => this.explainRefusal(failure),
      then: () => {
        this.showInvite.set(false);
        this.inviteSuccessMsg.set('Invite sent successfully, redirecting you to the app ...');
        this.later(invitationReadMs, () => this.redirectToBase(true));
      },
    });
  }

  protected async redirectToBase(isTracked = false): Promise<void> {
    clearTimeout(this.timer);
    if (isTracked) this.sendTrackingOnSuccessRegistration();
    this.registerService.resetUser();
    await this.navController.navigateRoot('/');
  }

  protected openTerms(address: string): void {
    void this.utilityService.openExternalLink(address);
  }

  private askForReasons(): void {
    this.modalDialogService.addDialogToQueue({
      component: WorkerSegmentationQuestionComponent,
      cssClass: 'fullpage-modal',
      htmlAttributes: { 'aria-label': 'Customise your experience' },
    });
  }

  private loginUser(): Promise<boolean> {
    const { email = '', password = '' } = this.account;
    return this.auth.login({ email, password });
  }

  /** The account exists, but this way into the app is closed; the answers hold the password. */
  private async startAgain(failure: unknown): Promise<void> {
    await this.overlays.tellFailure(failure);
    await this.registerService.resetUserAndRedirect();
  }

  private explainRefusal(failure: unknown): Promise<void> {
    const isSuspended = hasGraphQlErrorCode(failure, GraphQlErrorCode.TARGET_SUSPENDED);
    return this.overlays.tellFailure(failure, isSuspended ? workerUnavailable : reasonIn(failure));
  }

  private isVoucherApplied(): boolean {
    const { voucher, voucher_code } = this.account;
    return this.isClient && !this.userAlreadyExist && !!voucher && voucher.voucher_code === voucher_code;
  }

  private sendTrackingOnSuccessRegistration(): void {
    this.analytics.identify(this.generateRegistrationIdentify());
    this.analytics.track('application_complete', this.createAnalyticsEventProperties());
    this.analytics.track('login');
  }

  private createAnalyticsEventProperties() {
    return this.isClient
      ? { application_type: 'client', ...clientProgress(this.account) }
      : { application_type: 'worker', ...workerProgress(this.account) };
  }

  private generateRegistrationIdentify() {
    const { opt_in_marketing = false, consumer_profile_attributes: profile } = this.account;
    const funding_type = profile?.current_funding_source?.id;
    const support_type = profile?.type_of_care?.id;
    const support_services_required = profile?.services_required;
    return {
      opt_in_marketing,
      ...(funding_type && { funding_type }),
      ...(support_type && { support_type }),
      ...(support_services_required?.length && { support_services_required }),
    };
  }

  /** Unless the person has left by then. */
  private later(ms: number, work: () => unknown): void {
    this.timer = setTimeout(work, ms);
  }
}

/** The sign-up is closed once there is an account: whatever leads back into it leads into the app. */
export const leaveSignUp: CanDeactivateFn<RegistrationSuccessfulComponent> = (page, _route, _state, { url }) =>
  !url.startsWith('/register/') || page.mayGoBack();
