import { Component } from '@angular/core';
import { HeadingComponent } from '@shared/heading/heading.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { firstNameRules, lastNameRules } from '@shared/validators/person-name';
import { NameFieldsComponent } from '../name-fields.component';
import { RegisterBasePage } from '../register-base.page';

/** Who receives support, when it isn't the account holder. */
@Component({
  selector: 'app-consumer-participant-details',
  imports: [HeadingComponent, NameFieldsComponent, StepFrame],
  template: `
    <app-step-frame title="Sign up" start="/login" nextLabel="Continue" (next)="continue()">
      <zelvo-heading heading="h2" class="first ion-padding-horizontal"
        >What is the name of the person who will be receiving support?</zelvo-heading
      >
      <app-name-fields [firstName]="participant.controls.first_name" [lastName]="participant.controls.last_name" />
    </app-step-frame>
  `,
})
export class ConsumerParticipantDetailsComponent extends RegisterBasePage {
  private readonly stored = this.account.consumer_profile_attributes?.participants_attributes?.[0];

  protected readonly participant = this.fb.nonNullable.group({
    first_name: [this.stored?.first_name ?? '', firstNameRules],
    last_name: [this.stored?.last_name ?? '', lastNameRules],
  });
  readonly form = this.fb.group({ participants_attributes: this.participant });

  constructor() {
    super('participant-details', 'consumer');
  }

  protected override moveOn(): Promise<void> {
    return super.moveOn({
      consumer_profile_attributes: { participants_attributes: [this.participant.getRawValue()] },
    });
  }
}
