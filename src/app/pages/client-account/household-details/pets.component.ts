import { Component, signal } from '@angular/core';
import type { Details } from '@domains/client-account/consumer-account.service';
import { notice } from '@core/overlays/plain-alerts';
import { CheckboxGroupComponent, type CheckboxOption } from '@shared/checkbox-group/checkbox-group.component';
import { InputComponent } from '@shared/input/input.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { HouseholdStepPage } from './household-step.page';

type User = Details<'petsDetails'>;

const pets = [
  { id: 'householdDog', name: 'Dog', icon: 'zv-pets-dog-line' },
  { id: 'householdCat', name: 'Cat', icon: 'zv-pets-cat-line' },
  { id: 'householdPetsOthers', name: 'Other pets', icon: 'zv-pets-other-line' },
] as const;

@Component({
  selector: 'app-pets',
  imports: [AccountStepComponent, CheckboxGroupComponent, InputComponent, OptionalAnswerComponent],
  template: `
    <app-account-step heading="Pets" nextLabel="Save" [page]="this">
      <app-optional-answer [readers]="readers" />
      <zelvo-input noBorder label="What pets are there at the place you'll be receiving support?">
        <app-checkbox-group checkboxStyle="square" [options]="petsList()" />
      </zelvo-input>
    </app-account-step>
  `,
  styles: `
    app-checkbox-group {
      --grid-template-columns: repeat(auto-fit, minmax(min(100%, max(8rem, 40%)), 1fr));
    }
  `,
})
export class PetsComponent extends HouseholdStepPage<User> {
  readonly step = 'pets';
  protected readonly petsList = signal<CheckboxOption<(typeof pets)[number]['id']>[]>([]);

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('petsDetails');
  }

  protected fill(user: NonNullable<User>): void {
    this.user = user;
    this.petsList.set(pets.map(pet => ({ ...pet, isChecked: user.profile?.[pet.id] ?? undefined })));
  }

  /** A tile that was never touched stays without an answer. */
  next(): Promise<void> {
    return this.saveAnswers(() => Object.fromEntries(this.petsList().map(({ id, isChecked }) => [id, isChecked])));
  }

  protected override async openNextSection(): Promise<unknown> {
    const alert = await this.overlays.alert(notice('Success', 'Profile updated.'));
    await alert.closed;
    return this.goBack('/client-account');
  }
}
