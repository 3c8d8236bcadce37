import { Component, input } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { JobTextComponent, textRules } from '@components/jobs/job-text.component';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { InputComponent } from '@shared/input/input.component';
import { JobTextExamplesComponent } from './job-text-examples.component';

export const preferencesForm = () =>
  new FormGroup({
    carerDescription: new FormControl('', { nonNullable: true, validators: textRules }),
    gender: new FormControl('nopref', { nonNullable: true }),
  });

/** What the client hopes to find in a worker. */
@Component({
  selector: 'app-preferences-shared',
  imports: [
    InputComponent,
    IonSelect,
    IonSelectOption,
    JobTextComponent,
    JobTextExamplesComponent,
    ReactiveFormsModule,
  ],
  template: `
    <app-job-text
      label="What preferred qualities do you seek in a support worker? (optional)"
      placeholder="Someone who..."
      tooShort="Please enter a longer description.."
      [control]="form().controls.carerDescription"
    >
      <p class="description">May include <b>personality, skills, experience, age, language,</b> etc.</p>
    </app-job-text>
    <app-job-text-examples [examples]="examples" />
    @if (isGenderFieldShown()) {
      <zelvo-input label="Preferred worker gender (optional)">
        <ion-select placeholder="Select an option" [formControl]="form().controls.gender">
          <ion-select-option value="Female">Female</ion-select-option>
          <ion-select-option value="Male">Male</ion-select-option>
          <ion-select-option value="nopref">No preference</ion-select-option>
        </ion-select>
      </zelvo-input>
    }
  `,
})
export class PreferencesSharedComponent {
  readonly form = input.required<ReturnType<typeof preferencesForm>>();
  readonly isGenderFieldShown = input(true);

  protected readonly examples = [
    [
      'Someone who is young, energetic and friendly.',
      'Prefer someone who has experience with Autism.',
      'Prefer someone who shares an interest in board games.',
    ],
    ['Someone who is reliable.', 'Must speak Italian.'],
  ];
}
