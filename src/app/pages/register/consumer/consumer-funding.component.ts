import { Component } from '@angular/core';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';
import type { AnswerOption } from '../register-user';

const ndis = { id: 'ndis', name: 'NDIS Funding' };
const homeCarePackage = { id: 'Home Care Package', name: 'Home Care Package' };
const forEverybody = [
  { id: 'privately_paying', name: 'Pay privately' },
  { id: 'Other', name: 'Other or not sure' },
  { id: 'Waiting For Funding', name: 'Waiting for funding' },
];
const bySupportType: Record<string, AnswerOption[]> = {
  'Disability Support': [ndis],
  'Mental Health': [ndis],
  'Aged Care': [homeCarePackage],
};

@Component({
  selector: 'app-consumer-funding',
  imports: [QuestionComponent],
  template: '<app-register-question [page]="this" />',
})
export class ConsumerFundingComponent extends QuestionPage {
  readonly question = "How are you going to fund your services? Don't worry, you can change this later.";
  readonly options = [
    ...(bySupportType[this.registerService.getRegisterUser().getConsumerSupportType()] ?? []),
    ...forEverybody,
  ];

  constructor() {
    super('funding', 'consumer', 'consumer_profile_attributes.current_funding_source');
    if (this.account.is_ndis_funded) this.answer.reset(ndis);
  }

  /** How NDIS funding is managed is the next step's question; an answer that is there already stays. */
  protected override moveOn(): Promise<void> {
    const current_funding_source = this.answer.value as AnswerOption;
    if (current_funding_source.id !== ndis.id) {
      return super.moveOn({ is_ndis_funded: false, consumer_profile_attributes: { current_funding_source } });
    }
    const wasNdisFunded = this.registerService.get().is_ndis_funded;
    return super.moveOn({
      is_ndis_funded: true,
      ...(!wasNdisFunded && { consumer_profile_attributes: { current_funding_source: null } }),
    });
  }
}
