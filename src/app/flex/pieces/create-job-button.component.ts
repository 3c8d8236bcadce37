import { Component, inject, input, signal } from '@angular/core';
import type { Params } from '@angular/router';
import { AccountService } from '@core/account/account.service';
import { describeFailure } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';

/** Leads clients whose profile is complete to the form. */
@Component({
  selector: 'app-create-job-button',
  imports: [ButtonComponent],
  template: `
    <zelvo-button expand="block" [disabled]="accountsCallInProgress()" (onClick)="createJob()">{{
      buttonText()
    }}</zelvo-button>
  `,
})
export class CreateJobButtonComponent {
  private readonly accountService = inject(AccountService);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);

  readonly buttonText = input('Create Last Minute Job');
  readonly queryParams = input<Params>();

  protected readonly accountsCallInProgress = signal(true);
  private canCreateJob = false;

  constructor() {
    void this.checkAccount();
  }

  protected async createJob(): Promise<void> {
    if (!this.canCreateJob) {
      const words = 'Please complete your profile before posting a Last Minute job';
      await this.overlays.alert(notice('Incomplete profile', words));
      return;
    }
    const queryParams = this.queryParams();
    await this.navController.navigateForward('flex/jobs/create/form', { queryParams, queryParamsHandling: 'merge' });
  }

  private async checkAccount(): Promise<void> {
    try {
      this.canCreateJob = !!(await this.accountService.account())?.canCreateLmj;
    } catch (failure) {
      console.error('Nobody knows whether the client can post a job:', describeFailure(failure));
    } finally {
      this.accountsCallInProgress.set(false);
    }
  }
}
