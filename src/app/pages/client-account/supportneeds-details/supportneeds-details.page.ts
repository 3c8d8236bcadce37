import { Component } from '@angular/core';
import { allSteps } from '@domains/client-account/account-steps';
import type { Details } from '@domains/client-account/consumer-account.service';
import { AccountPage } from '../frame/account-page';
import { AccountSectionComponent } from '../frame/account-section.component';
import { OptionalProfileComponent } from '../frame/optional-profile.component';

type User = Details<'supportNeeds'>;

/** What a client can tell about the support that is needed. */
@Component({
  selector: 'app-supportneeds-details',
  imports: [AccountSectionComponent, OptionalProfileComponent],
  template: `
    <app-account-section title="Support needs" [page]="this" [steps]="steps">
      <app-optional-profile />
    </app-account-section>
  `,
})
export class SupportNeedsDetailsPage extends AccountPage<User> {
  protected readonly steps = this.consumerAccountService.supportNeedsSteps;

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('supportNeeds');
  }

  protected fill({ profile }: NonNullable<User>): void {
    const person = profile?.participantAttributes;
    const answers: Record<string, boolean> = {
      supportNeeds: !!person?.medicalConcerns?.length,
      howToSupport: !!person?.instructionsForCarer,
      medication: !!person?.medicationJson?.some(entry => Object.values(entry).some(text => !!text)),
      documents: !!profile?.hasAsset?.supportNeedDocuments,
    };
    this.steps.build(
      allSteps.supportNeeds.map(step => ({
        ...step,
        title: step.key === 'howToSupport' ? `How to support ${person?.firstName ?? ''}` : step.title,
        isDone: !!answers[step.key],
      })),
    );
  }
}
