import { Component } from '@angular/core';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';

const CONSUMER_LEAD_PROVIDER_OPTIONS = [
  { id: true, name: 'Yes' },
  { id: false, name: 'No' },
];

@Component({
  selector: 'app-home-care-package-lead-provider',
  imports: [QuestionComponent],
  template: '<app-register-question [page]="this" />',
})
export class HomeCarePackageLeadProviderComponent extends QuestionPage {
  readonly question = 'Do you have a self managed Home Care provider?';
  readonly options = CONSUMER_LEAD_PROVIDER_OPTIONS;

  constructor() {
    super('home-care-package-provider', 'consumer', 'consumer_profile_attributes.self_managed_home_care_provider');
  }
}
