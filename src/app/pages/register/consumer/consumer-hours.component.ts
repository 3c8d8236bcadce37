import { Component } from '@angular/core';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';

const CONSUMER_HOURS_OPTIONS = [
  { id: 'low', name: '1 - 5 hours' },
  { id: 'med', name: '6 - 10 hours' },
  { id: 'high', name: '11 - 15 hours' },
  { id: 'full_time', name: 'More than 16 hours' },
  { id: 'unsure', name: 'Unsure at this stage' },
];

@Component({
  selector: 'app-consumer-hours',
  imports: [QuestionComponent],
  template: '<app-register-question [page]="this" />',
})
export class ConsumerHoursComponent extends QuestionPage {
  readonly question = 'How many hours of support a week do you estimate you’ll need?';
  readonly options = CONSUMER_HOURS_OPTIONS;

  constructor() {
    super('hours', 'consumer', 'consumer_profile_attributes.estimated_weekly_support_hour');
  }
}
