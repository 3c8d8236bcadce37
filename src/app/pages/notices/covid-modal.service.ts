import { inject, Service } from '@angular/core';
import { delay, distinctUntilChanged } from 'rxjs';
import { ApiService, describeFailure } from '@core/api';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { ProfileBuildingService } from '@domains/workers/profile-building.service';
import { AuthService } from '@core/session';
import { boosterReminderDocument, type BoosterReminderQuery } from './covid-modal.generated';

export type BoosterReminder = NonNullable<NonNullable<BoosterReminderQuery['workerProfile']>['boosterReminder']>;

const afterSignInMs = 500;

/** Shows workers the reminder that the back end holds for them, after each sign-in and each start. */
@Service()
export class CovidModalService {
  private readonly api = inject(ApiService);
  private readonly auth = inject(AuthService);
  private readonly modalDialogService = inject(ModalDialogService);
  private readonly profileBuildingService = inject(ProfileBuildingService);

  initializeCovidModalService(): void {
    this.auth.userAuthStatusSubject
      .pipe(distinctUntilChanged(), delay(afterSignInMs))
      .subscribe(isSignedIn => isSignedIn && this.auth.userIs('carer') && void this.showBoosterReminderDialog());
  }

  async showBoosterReminderDialog(): Promise<void> {
    try {
      const reminder = await this.getBoosterReminderDetails();
      if (!reminder?.title || !reminder.body) return;
      const { BoosterReminderComponent } = await this.auth.inThisSession(import('./booster-reminder.component'));
      this.modalDialogService
        .addDialogToQueue({
          component: BoosterReminderComponent,
          componentProps: { boosterDialogDetails: reminder },
          cssClass: 'fullpage-modal',
        })
        .subscribe(() => void this.updateBoosterReminderDetails());
    } catch (failure) {
      console.error('The reminder was not handled:', describeFailure(failure));
    }
  }

  async getBoosterReminderDetails(): Promise<BoosterReminder | null> {
    const { workerProfile } = await this.api.gqlQuery(boosterReminderDocument, {});
    return workerProfile?.boosterReminder ?? null;
  }

  async updateBoosterReminderDetails(): Promise<void> {
    const profile = { boosterReminderDismissed: true, covidModalDismissedAt: new Date().toISOString() };
    try {
      await this.profileBuildingService.updateProfileBuildingDetails({ userAttributes: { profile } });
    } catch (failure) {
      console.error('The reminder was not handled:', describeFailure(failure));
    }
  }
}
