import { Component } from '@angular/core';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';

const WORKER_HOURS_OPTIONS = [
  { id: 'entry', name: '1-10 hours of work per week' },
  { id: 'low', name: '11-25 hours of work per week' },
  { id: 'medium', name: '26-35 hours of work per week' },
  { id: 'high', name: 'More than 36 hours per week' },
];

@Component({
  selector: 'app-worker-hours',
  imports: [QuestionComponent],
  template: '<app-register-question [page]="this" />',
})
export class WorkerHoursComponent extends QuestionPage {
  readonly question = 'How many hours a week would you like to work on the platform?';
  readonly options = WORKER_HOURS_OPTIONS;

  constructor() {
    super('worker-hours', 'worker', 'carer_profile_attributes.target_work_amount');
  }
}
