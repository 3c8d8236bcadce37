import { Component } from '@angular/core';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';

/** Other words and another order than the client's. */
const WORKER_INTENDED_START_OPTIONS = [
  { id: 'immediately', name: 'Immediately' },
  { id: 'within_two_weeks', name: 'Within the next 2 weeks' },
  { id: 'in_two_to_four_weeks', name: 'In 2-4 weeks' },
  { id: 'later_than_four_weeks', name: 'Later than 4 weeks' },
  { id: 'unknown', name: "I'm not sure" },
];

@Component({
  selector: 'app-worker-intended-start',
  imports: [QuestionComponent],
  template: '<app-register-question [page]="this" />',
})
export class WorkerIntendedStartComponent extends QuestionPage {
  readonly question = 'When would you like to start working?';
  readonly options = WORKER_INTENDED_START_OPTIONS;

  constructor() {
    super('worker-intended-start', 'worker', 'carer_profile_attributes.intent_to_start_working');
  }
}
