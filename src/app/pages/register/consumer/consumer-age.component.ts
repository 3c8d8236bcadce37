import { Component } from '@angular/core';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';
import type { ConsumerAnswers } from '../register-user';

/** Whether the person who receives support is of age. A guardian holds the account of one who isn't. */
@Component({
  selector: 'app-consumer-age',
  imports: [QuestionComponent],
  template: '<app-register-question [page]="this" />',
})
export class ConsumerAgeComponent extends QuestionPage {
  private readonly isForAnother = this.registerService.getRegisterUser().getParticipant() === 'ExtendedFamily';

  readonly question = this.isForAnother ? 'Are they 18 years old or over?' : 'Are you 18 years or over?';
  /** The id is the answer to "under 18". */
  readonly options = this.isForAnother
    ? [
        { id: false, name: 'Yes, they are 18 years or over' },
        { id: true, name: 'No, they are not yet 18 years old' },
      ]
    : [
        { id: false, name: 'Yes, I am 18 years or over' },
        { id: true, name: 'No, my guardian will be the account holder' },
      ];
  override readonly keepsOption = false;

  constructor() {
    super('age', 'consumer', 'under18');
  }

  protected override moveOn(): Promise<void> {
    const { under18: wasUnder18, consumer_profile_attributes: stored } = this.registerService.get();
    const under18 = this.answer.value as boolean;
    const profile: ConsumerAnswers = {};
    if (stored?.participant_relationship === 'Self') {
      if (under18) profile.participant_relationship = 'LegalRepresentativeAdvocate';
      else if (wasUnder18) profile.participants_attributes = [];
    }
    return super.moveOn({ under18, consumer_profile_attributes: profile });
  }
}
