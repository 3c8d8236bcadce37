import { Component, inject } from '@angular/core';
import { AccountDialogsService } from '@domains/accounts/account-dialogs.service';
import { ConsumerAccountService } from '@domains/client-account/consumer-account.service';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';

const start = '/client-account/personal-details';

/** From now on the person who receives support manages the account. */
@Component({
  selector: 'app-account-holder-removed',
  imports: [ButtonComponent, HeadingComponent, StepFrame],
  template: `
    <app-step-frame
      title="Personal details"
      previousLabel="Back"
      nextLabel="Next"
      holdsPhoneBack
      [back]="toStart"
      (previous)="back()"
      (next)="next()"
    >
      <div class="column">
        <zelvo-heading heading="h2" color="purple-500">Person removed</zelvo-heading>
        <p>You may need to update your login and password details.</p>
        <zelvo-button category="outline" (onClick)="dialogs.open('credentials')">Update details</zelvo-button>
        <img src="assets/img/zelvo/no-results-timesheets.svg" alt="" />
        <zelvo-button category="link" (onClick)="redirectToPersonManagingAccountPage()"
          >Add a new person to manage this account</zelvo-button
        >
      </div>
    </app-step-frame>
  `,
  styles: `
    .column {
      display: grid;
      gap: 1rem;
      justify-items: center;
      max-width: 40rem;
      margin: 0 auto;
      padding: 1.5rem var(--ion-padding);
      text-align: center;
    }
    img {
      height: 10rem;
    }
    zelvo-heading,
    p {
      margin: 0;
    }
  `,
})
export class AccountHolderRemovedComponent {
  private readonly consumerAccountService = inject(ConsumerAccountService);
  private readonly navController = inject(NavController);
  private readonly steps = this.consumerAccountService.personalDetailsSteps;

  protected readonly dialogs = inject(AccountDialogsService);
  protected readonly toStart = () => this.navController.navigateBack(start);

  protected redirectToPersonManagingAccountPage(): void {
    this.steps.update('personManagingAccount', { isShown: true });
    void this.consumerAccountService.redirectToSpecificPath(`${start}/person-managing-account`, 2);
  }

  protected back(): void {
    void this.navController.navigateBack(`${start}/person-receiving-support`, { queryParams: { currentStep: 1 } });
  }

  protected next(): void {
    const { address } = this.steps.next('personReceivingSupport')!;
    void this.consumerAccountService.redirectToSpecificPath(address, 2);
  }
}
