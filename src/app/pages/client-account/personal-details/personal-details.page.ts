import { Component } from '@angular/core';
import { allSteps } from '@domains/client-account/account-steps';
import type { Details } from '@domains/client-account/consumer-account.service';
import type { Step } from '@shared/step-frame/step-list';
import { AccountPage } from '../frame/account-page';
import { AccountSectionComponent } from '../frame/account-section.component';

type User = Details<'personalDetails'>;

const areTold = (...answers: (string | null | undefined)[]) => answers.every(answer => !!answer);

/** Who receives support, who manages the account, and where support takes place. */
@Component({
  selector: 'app-personal-details',
  imports: [AccountSectionComponent],
  template: `<app-account-section title="Personal details" [page]="this" [steps]="steps" />`,
})
export class PersonalDetailsPage extends AccountPage<User> {
  protected readonly steps = this.consumerAccountService.personalDetailsSteps;

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('personalDetails');
  }

  protected fill(user: NonNullable<User>): void {
    const changes = stepsOf(user);
    this.steps.build(allSteps.personalDetails.map(step => ({ ...step, ...changes[step.key] })));
  }
}

export function stepsOf({ profile, ...holder }: NonNullable<User>): Record<string, Partial<Step>> {
  const person = profile?.participantAttributes;
  return {
    personReceivingSupport: {
      title: `${person?.firstName ?? ''}'s personal details`,
      isDone: areTold(person?.firstName, person?.lastName, person?.gender, person?.birthDate, person?.contactPhone),
    },
    ...(profile?.participantRelationship !== 'Self' && {
      personManagingAccount: {
        isShown: true,
        title: `${holder.firstName ?? ''}'s personal details`,
        isDone: areTold(holder.firstName, holder.lastName, holder.contactPhone, holder.birthDate),
      },
    }),
    supportTakePlace: {
      isDone: areTold(
        profile?.participantAddressLine1,
        profile?.participantAddressLine2,
        profile?.participantState,
        profile?.participantPostcode,
      ),
    },
    ...(['Disability Support', 'Mental Health'].includes(profile?.typeOfCare ?? '') && {
      behaviourSupportPlan: { isShown: true, isDone: areTold(profile?.behaviourSupportPlan) },
    }),
  };
}
