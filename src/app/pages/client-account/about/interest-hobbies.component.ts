import { Component, signal } from '@angular/core';
import type { Details, ServiceOption } from '@domains/client-account/consumer-account.service';
import { CheckboxGroupComponent, type CheckboxOption } from '@shared/checkbox-group/checkbox-group.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { AboutStepPage, ticked, toTicks } from './about-step.page';

const icons = {
  Cooking: 'zv-cooking-line',
  CulturalFestivities: 'zv-globe-2-line',
  Gardening: 'zv-gardening-line',
  IndoorGames: 'zv-games-line',
  Movies: 'zv-movies-line',
  Music: 'zv-music-line',
  Pets: 'zv-pets-line',
  PhotographyArt: 'zv-color-palette-line',
  Reading: 'zv-reading-line',
  Sports: 'zv-sports-line',
  Travel: 'zv-travel-line',
};

@Component({
  selector: 'app-interest-hobbies',
  imports: [AccountStepComponent, CheckboxGroupComponent, OptionalAnswerComponent],
  template: `
    <app-account-step [page]="this" heading="Interests and hobbies">
      <app-optional-answer [readers]="readers" />
      <p>Select your hobbies and interests. It’ll help find support workers who share similar interests to you.</p>
      <app-checkbox-group aria-label="Interests and hobbies" checkboxStyle="square" [options]="interests()" />
    </app-account-step>
  `,
  styles: `
    app-checkbox-group {
      --grid-template-columns: repeat(auto-fit, minmax(min(100%, max(8rem, 40%)), 1fr));
    }
  `,
})
export class InterestHobbiesComponent extends AboutStepPage<[Details<'about'>, ServiceOption[]]> {
  readonly step = 'interestAndHobbies';
  protected readonly interests = signal<CheckboxOption<string>[]>([]);

  protected load() {
    const { consumerAccountService: account } = this;
    return Promise.all([account.getConsumerDetails('about'), account.getServicesList('interests')]);
  }

  protected fill([user, interests]: [Details<'about'>, ServiceOption[]]): void {
    this.keep(user);
    this.interests.set(toTicks(interests, user?.profile?.participantAttributes?.interests, icons));
  }

  next(): Promise<void> {
    return this.saveAnswer(() => ({ interests: ticked(this.interests()) }));
  }
}
