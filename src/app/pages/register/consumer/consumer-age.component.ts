import { Component } from '@angular/core';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';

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
}
