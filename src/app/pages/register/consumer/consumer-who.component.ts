import { Component, inject } from '@angular/core';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { environment } from '@env';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';
import type { ConsumerAnswers } from '../register-user';

const who = [
  { id: 'Self', name: 'Myself' },
  { id: 'ExtendedFamily', name: 'Friend / Family member' },
  { id: 'MyClient', name: 'My client' },
];

/** The first step of a client. Coordinators go on in the web app. */
@Component({
  selector: 'app-consumer-who',
  imports: [QuestionComponent],
  template: '<app-register-question [page]="this" />',
})
export class ConsumerWhoComponent extends QuestionPage {
  private readonly utilityService = inject(UtilityService);
  private readonly analytics = inject(AnalyticsService);

  readonly question = 'Who is seeking support?';
  readonly options = who;
  override readonly keepsOption = false;

  constructor() {
    super('who', 'consumer', 'consumer_profile_attributes.participant_relationship');
  }

  protected override async moveOn(): Promise<void> {
    const isCoordinator = this.answer.value === 'MyClient';
    const application_type = isCoordinator ? 'coordinator' : 'client';
    this.analytics.track('application_progress', { application_type, application_step: 1 });
    this.analytics.track(`application_start_${application_type}`);
    if (isCoordinator) {
      await this.utilityService.openExternalLink(`${environment.webAppUrl}/coordinators/register`);
      return this.registerService.resetUserAndRedirect();
    }
    const participant_relationship = this.answer.value as ConsumerAnswers['participant_relationship'];
    const stored = this.registerService.get().consumer_profile_attributes?.participant_relationship;
    // Name and age were those of another person then.
    const isAnother = participant_relationship !== stored;
    return super.moveOn({
      account_type: 'consumer',
      ...(isAnother && { under18: undefined }),
      consumer_profile_attributes: { participant_relationship, ...(isAnother && { participants_attributes: [] }) },
    });
  }
}
