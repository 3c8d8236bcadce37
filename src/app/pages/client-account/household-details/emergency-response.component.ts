import { Component } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { InputComponent } from '@shared/input/input.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { HouseholdStepPage } from './household-step.page';

type User = Details<'houseHoldDetails'>;

@Component({
  selector: 'app-emergency-response',
  imports: [AccountStepComponent, InputComponent, IonTextarea, OptionalAnswerComponent, ReactiveFormsModule],
  template: `
    <app-account-step [page]="this" heading="Emergency response and access information">
      <app-optional-answer [readers]="readers" />
      <form [formGroup]="emergencyResponseForm">
        <zelvo-input label="Add instructions in case of emergency">
          <p class="description">
            Include details such as who has access to the place you’ll be receiving support, access details or any
            property modifications.
          </p>
          <ion-textarea autocapitalize="sentences" formControlName="emergencyInstructions" [rows]="4" />
        </zelvo-input>
      </form>
    </app-account-step>
  `,
})
export class EmergencyResponseComponent extends HouseholdStepPage<User> {
  readonly step = 'emergencyResponse';
  readonly emergencyResponseForm = new FormGroup({ emergencyInstructions: new FormControl('', { nonNullable: true }) });

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('houseHoldDetails');
  }

  protected fill(user: NonNullable<User>): void {
    this.user = user;
    this.emergencyResponseForm.reset({ emergencyInstructions: user.profile?.emergencyInstructions ?? '' });
  }

  next(): Promise<void> {
    return this.saveAnswers(() => this.emergencyResponseForm.getRawValue());
  }
}
