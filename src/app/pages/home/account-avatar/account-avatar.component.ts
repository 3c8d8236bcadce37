import { Component, computed, inject, linkedSignal } from '@angular/core';
import { AccountService, type AccountUser } from '@core/account/account.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { MobileTapEvents } from '@core/services/analytics/mobile-tap-events';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { UserAvatarComponent } from '@shared/avatars/user-avatar.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';

/** The person, on the way to their account. */
@Component({
  selector: 'app-account-avatar',
  imports: [HeadingComponent, TitleCasePipe, UserAvatarComponent],
  template: `
    <button type="button" (click)="showProfile()">
      <user-avatar
        role="img"
        [size]="24"
        [user]="person()"
        [attr.aria-label]="isUserConsumer ? 'Client profile' : 'Account Settings'"
      />
      <span class="who">
        <zelvo-heading heading="h2" headingStyle="h4">{{ person().name | titleCase }}</zelvo-heading>
        @if (isUserConsumer) {
          <small>Account</small>
        }
      </span>
    </button>
  `,
  styleUrl: './account-avatar.component.scss',
})
export class AccountAvatarComponent {
  private readonly accountService = inject(AccountService);
  private readonly navController = inject(NavController);
  private readonly analytics = inject(AnalyticsService);
  private readonly auth = inject(AuthService);

  protected readonly isUserConsumer = this.auth.userIs('consumer');
  /** Sign-out empties the record while the page still stands. */
  private readonly account = linkedSignal<AccountUser | null, AccountUser | null>({
    source: () => this.accountService.user,
    computation: (user, previous) => user ?? previous?.value ?? null,
  });
  protected readonly person = computed(() => {
    const { avatar, firstName, lastName } = this.account() ?? {};
    return { avatar: avatar?.small, name: [firstName, lastName].filter(Boolean).join(' ') };
  });

  protected showProfile(): void {
    void this.navController.navigateForward(this.isUserConsumer ? 'client-account' : 'accounts');
    if (this.isUserConsumer) return;
    this.analytics.clicked({ object_type: 'Link', object_target: MobileTapEvents.accountSettingsTappedOnMobile });
  }
}
