import { Component, signal } from '@angular/core';
import type { Details } from '@domains/client-account/consumer-account.service';
import { AccountPage } from '../frame/account-page';
import { AccountSectionComponent } from '../frame/account-section.component';
import { OptionalProfileComponent } from '../frame/optional-profile.component';

/** What a client can tell about the person who receives support. */
@Component({
  selector: 'app-about',
  imports: [AccountSectionComponent, OptionalProfileComponent],
  template: `
    <app-account-section [page]="this" [steps]="steps" [title]="'About ' + firstName()">
      <app-optional-profile />
    </app-account-section>
  `,
})
export class AboutComponent extends AccountPage<Details<'about'>> {
  protected readonly steps = this.consumerAccountService.aboutSteps;
  protected override readonly alertsFailedLoad = true;
  protected readonly firstName = signal('');

  protected load() {
    return this.consumerAccountService.getConsumerDetails('about');
  }

  protected fill(user: NonNullable<Details<'about'>>): void {
    this.firstName.set(user.profile?.participantAttributes?.firstName ?? '');
  }
}
