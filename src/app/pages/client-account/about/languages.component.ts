import { Component, signal } from '@angular/core';
import type { Details, ServiceOption } from '@domains/client-account/consumer-account.service';
import { CheckboxGroupComponent, type CheckboxOption } from '@shared/checkbox-group/checkbox-group.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { AboutStepPage, ticked, toTicks } from './about-step.page';

@Component({
  selector: 'app-languages',
  imports: [AccountStepComponent, CheckboxGroupComponent, OptionalAnswerComponent],
  template: `
    <app-account-step [page]="this" heading="Languages">
      <app-optional-answer [readers]="readers" />
      <p>What languages do you speak?</p>
      <app-checkbox-group checkboxStyle="oval" aria-label="Languages" [options]="languages()" />
    </app-account-step>
  `,
})
export class LanguagesComponent extends AboutStepPage<[Details<'about'>, ServiceOption[]]> {
  readonly step = 'languages';
  protected readonly languages = signal<CheckboxOption<string>[]>([]);

  protected load() {
    const { consumerAccountService: account } = this;
    return Promise.all([account.getConsumerDetails('about'), account.getServicesList('languages')]);
  }

  protected fill([user, languages]: [Details<'about'>, ServiceOption[]]): void {
    this.keep(user);
    this.languages.set(toTicks(languages, user?.profile?.participantAttributes?.firstLanguages));
  }

  next(): Promise<void> {
    return this.saveAnswer(() => ({ firstLanguages: ticked(this.languages()) }));
  }
}
