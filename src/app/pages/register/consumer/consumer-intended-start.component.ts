import { Component } from '@angular/core';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';

/** Other words and another order than the worker's. */
const CONSUMER_INTENDED_START_OPTIONS = [
  { id: 'later_than_four_weeks', name: 'After 4 weeks' },
  { id: 'in_two_to_four_weeks', name: 'In 2-4 weeks' },
  { id: 'within_two_weeks', name: 'Within the next 2 weeks' },
  { id: 'immediately', name: 'Immediately' },
  { id: 'unknown', name: "I'm not sure" },
];

@Component({
  selector: 'app-consumer-intended-start',
  imports: [QuestionComponent],
  template: '<app-register-question [page]="this" />',
})
export class ConsumerIntendedStartComponent extends QuestionPage {
  readonly question = 'When would you like support to start?';
  readonly options = CONSUMER_INTENDED_START_OPTIONS;

  constructor() {
    super('consumer-intended-start', 'consumer', 'consumer_profile_attributes.intent_to_start_receiving_support');
  }
}
