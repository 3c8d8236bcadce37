import { Component, inject } from '@angular/core';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { clientProgress } from '../application-progress';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';
import type { AnswerOption } from '../register-user';

const agedCare = { id: 'Aged Care', name: 'Aged care' };
const supportTypes = [
  { id: 'Disability Support', name: 'Disability support' },
  agedCare,
  { id: 'Mental Health', name: 'Mental health' },
  { id: 'Post-Surgery', name: 'Post surgery' },
  { id: 'Other', name: 'Other' },
];

@Component({
  selector: 'app-consumer-support-type',
  imports: [QuestionComponent],
  template: '<app-register-question [page]="this" />',
})
export class ConsumerSupportTypeComponent extends QuestionPage {
  readonly question = 'What type of support are you seeking?';
  readonly options = supportTypes.filter(type => type !== agedCare || !this.account.under18);

  constructor() {
    super('support-type', 'consumer', 'consumer_profile_attributes.type_of_care');
    if (!this.isOpen) return;
    const { who, age_group, location } = clientProgress(this.account);
    const progress = { application_type: 'client', application_step: 2, who, age_group, location };
    inject(AnalyticsService).track('application_progress', progress);
  }

  protected override moveOn(): Promise<void> {
    const type_of_care = this.answer.value as AnswerOption;
    if (type_of_care.id !== 'Post-Surgery') return super.moveOn({ consumer_profile_attributes: { type_of_care } });
    // Nobody asks these clients how they pay.
    const current_funding_source = { id: 'Other', name: 'Other' };
    return super.moveOn({
      is_ndis_funded: false,
      consumer_profile_attributes: { type_of_care, current_funding_source },
    });
  }
}
