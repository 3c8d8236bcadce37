import { Component, computed, inject, signal } from '@angular/core';
import { AccountMenu } from '@components/accounts/account-menu.service';
import { AccountService } from '@core/account/account.service';
import { AccountDialogsService } from '@domains/accounts/account-dialogs.service';
import type { Details, OnboardingStatus } from '@domains/client-account/consumer-account.service';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { AccountPage } from './frame/account-page';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';

interface Loaded {
  status: OnboardingStatus;
  user: Details<'consumerNavigation'>;
}

/** The menu of a client's account: what staff need before they verify it, what is optional, and the settings. */
@Component({
  selector: 'app-consumer-account',
  imports: [HeadingComponent, IonIcon, IonItem, IonLabel, NotLoadedComponent, StepFrame, UserAvatarGqlComponent],
  templateUrl: './consumer-account.page.html',
  styleUrl: './consumer-account.page.scss',
})
export class ConsumerAccountPage extends AccountPage<Loaded> {
  protected readonly dialogs = inject(AccountDialogsService);
  protected readonly menu = inject(AccountMenu);
  private readonly accountService = inject(AccountService);

  protected readonly consumerOnboardingStatus = signal<OnboardingStatus | undefined>(undefined);
  protected readonly consumerOnboardingData = signal<Details<'consumerNavigation'>>(null);
  protected readonly isVerified = computed(() => !!this.consumerOnboardingStatus()?.completedAndVerified);
  protected readonly participant = computed(() => this.consumerOnboardingData()?.profile?.participantAttributes);
  /** Whose name the heading completes; empty for those who manage their own support. */
  protected readonly onBehalfOf = computed(() => {
    const { truncatedName, coordinator, profile } = this.consumerOnboardingData() ?? {};
    if (profile?.coordinatorManaged) return `${coordinator?.truncatedName} on behalf of their client`;
    return profile?.participantRelationship === 'Self' ? '' : `${truncatedName} on behalf of`;
  });
  /** Of those who manage their own support; another person's isn't known. */
  protected readonly face = computed(() => (this.onBehalfOf() ? undefined : this.accountService.user?.avatar));

  protected readonly verification = computed(() => {
    const status = this.consumerOnboardingStatus()?.status;
    return [
      { name: 'Personal details', path: 'personal-details', isComplete: status?.personal },
      { name: 'My contacts', path: 'contacts', isComplete: status?.mySupport },
      { name: 'Payment details', path: 'payment-details', isComplete: status?.payment },
    ];
  });
  protected readonly profile = computed(() => [
    { name: `About ${this.participant()?.firstName ?? ''}`, path: 'about' },
    { name: 'Support needs', path: 'supportneeds-details' },
    { name: 'Household details', path: 'household-details' },
  ]);

  protected async load(): Promise<Loaded> {
    const status = await this.consumerAccountService.getConsumerAccountStatus();
    return { status, user: await this.consumerAccountService.getConsumerDetails('consumerNavigation') };
  }

  protected fill({ status, user }: Loaded): void {
    this.consumerOnboardingStatus.set(status);
    this.consumerOnboardingData.set(user);
  }

  protected open(path: string): void {
    void this.navController.navigateForward(path);
  }
}
