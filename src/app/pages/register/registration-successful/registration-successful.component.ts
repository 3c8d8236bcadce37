import type { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { GraphQlErrorCode, reasonOf, type RestErrors } from '@core/api';
import { brandImage } from '@core/config/app-config';
import { InvitationsService } from '@core/invitations/invitations.service';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { failureText } from '@core/overlays/texts';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { IonCard } from '@ionic/angular/ion-card';
import { IonCardContent } from '@ionic/angular/ion-card-content';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { StraightApostrophesDirective } from '@shared/forms/straight-apostrophes.directive';
import { SharedModule } from '@shared/shared.module';
import { StepFrame } from '@shared/step-frame/step-frame';
import { emailValidator } from '@shared/validators/email.validator';
import { firstNameRules, lastNameRules } from '@shared/validators/person-name';
import { clientProgress, workerProgress } from '../application-progress';
import { RegisterBasePage } from '../register-base.page';
import { WorkerSegmentationQuestionComponent } from '../worker-segmentation/worker-segmentation-question.component';

const workerWaitMs = 5000;
const invitationReadMs = 10_000;

/** Signs the new person in and leads them into the app; a client may invite a worker first. */
@Component({
  selector: 'app-registration-successful',
  imports: [IonCard, IonCardContent, IonInput, SharedModule, StepFrame, StraightApostrophesDirective],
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
  private readonly isSignedIn = toSignal(this.auth.isUserLoggedIn$);
  /** An invitation signs the client in, whatever becomes of it. The sign-up is closed then: back leads into the app. */
  protected readonly back = computed(() => (this.isClient && this.isSignedIn() ? this.enterApp : undefined));
  readonly form = this.fb.nonNullable.group({
    first_name: ['', firstNameRules],
    last_name: ['', lastNameRules],
    email: ['', [Validators.required, emailValidator]],
  });

  constructor() {
    super('registration-successful', inject(ActivatedRoute).snapshot.params['type']);
    if (!this.isOpen || this.userAlreadyExist) return;
    if (this.isClient) this.showInvite.set(true);
    else this.later(workerWaitMs, () => this.letWorkerIn());
  }

  protected loginAndRedirect(): Promise<void> {
    return this.submitStep({
      save: async () => void (await this.loginUser()),
      refused: failure => this.startAgain(failure),
      then: () => this.redirectToBase(true),
    });
  }

  protected inviteWorker(): Promise<void> {
    return this.submitStep({
      check: () => {
        const isComplete = this.isComplete();
        if (!isComplete) void this.showErrorAlert('Some form fields are incomplete');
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
    if (isTracked) this.sendTrackingOnSuccessRegistration();
    this.registerService.resetUser();
    await this.navController.navigateRoot('/');
  }

  private readonly enterApp = () => this.submitStep({ then: () => this.redirectToBase(true) });

  protected openTerms(address: string): void {
    void this.utilityService.openExternalLink(address);
  }

  private async letWorkerIn(): Promise<void> {
    try {
      if (await this.loginUser()) {
        this.modalDialogService.addDialogToQueue({
          component: WorkerSegmentationQuestionComponent,
          cssClass: 'fullpage-modal',
          htmlAttributes: { 'aria-label': 'Customise your experience' },
        });
      }
    } catch (failure) {
      return this.startAgain(failure);
    }
    await this.redirectToBase(true);
  }

  private loginUser(): Promise<boolean> {
    const { email = '', password = '' } = this.account;
    return this.auth.login({ email, password });
  }

  /** The account exists, but this way into the app is closed; the answers hold the password. */
  private async startAgain(failure: unknown): Promise<void> {
    await this.showErrorAlert(failureText(failure));
    await this.registerService.resetUserAndRedirect();
  }

  private async explainRefusal(failure: unknown): Promise<void> {
    const body = (failure as HttpErrorResponse).error as RestErrors | null | undefined;
    if (body?.error_code === GraphQlErrorCode.TARGET_SUSPENDED) {
      await this.showAlert('Worker unavailable', 'This worker is currently unavailable. Please try again later.');
    } else await this.showErrorAlert(failureText(failure, reasonOf(body)));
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
    const { opt_in_marketing = false } = this.account;
    const profile = this.registerService.getRegisterUser().getConsumerAnswers();
    const funding_type = profile.current_funding_source?.id;
    const support_type = profile.type_of_care?.id;
    const { services_required: support_services_required } = profile;
    return {
      opt_in_marketing,
      ...(funding_type && { funding_type }),
      ...(support_type && { support_type }),
      ...(support_services_required?.length && { support_services_required }),
    };
  }

  /** Unless the person has left by then. */
  private later(ms: number, work: () => unknown): void {
    const timer = setTimeout(work, ms);
    this.destroyRef.onDestroy(() => clearTimeout(timer));
  }
}
