import { Component, signal } from '@angular/core';
import type { Details } from '@domains/client-account/consumer-account.service';
import { CheckboxGroupComponent, type CheckboxOption } from '@shared/checkbox-group/checkbox-group.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { SupportNeedsStepPage } from './support-needs-step.page';

type User = Details<'supportNeeds'>;

const concerns = [
  { id: 'CardiacVascular', name: 'Cardiac / Vascular' },
  { id: 'DiabetesCholesterol', name: 'Diabetes / Cholesterol' },
  { id: 'Incontinence', name: 'Incontinence (bladder or bowel)' },
  { id: 'MemoryLossDementia', name: 'Memory Loss / Dementia' },
  { id: 'NutritionHydration', name: 'Nutrition / Hydration' },
  { id: 'PhysicalMobility', name: 'Physical / Mobility' },
  { id: 'PsychologicalBehavioural', name: 'Psychological / Behavioural' },
  { id: 'SkinIntegrityWoundManagement', name: 'Skin Integrity / Wound Management' },
  { id: 'SpeechSwallowing', name: 'Speech / Swallowing' },
  { id: 'Other', name: 'Other barriers or concerns' },
];

@Component({
  selector: 'app-support-needs',
  imports: [AccountStepComponent, CheckboxGroupComponent, OptionalAnswerComponent],
  template: `
    <app-account-step [page]="this" [heading]="question">
      <app-optional-answer [readers]="readers" />
      <app-checkbox-group checkboxStyle="oval" [attr.aria-label]="question" [options]="concerns()" />
    </app-account-step>
  `,
})
export class SupportNeedsComponent extends SupportNeedsStepPage<User> {
  readonly step = 'supportNeeds';
  protected readonly question = 'Do you need support in the following?';
  protected readonly concerns = signal<CheckboxOption<string>[]>([]);

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('supportNeeds');
  }

  protected fill(user: NonNullable<User>): void {
    this.keep(user);
    const stored = user.profile?.participantAttributes?.medicalConcerns ?? [];
    this.concerns.set(concerns.map(concern => ({ ...concern, isChecked: stored.includes(concern.id) })));
  }

  next(): Promise<void> {
    return this.saveAnswer(() => ({
      medicalConcerns: this.concerns()
        .filter(({ isChecked }) => isChecked)
        .map(({ id }) => id),
    }));
  }
}
