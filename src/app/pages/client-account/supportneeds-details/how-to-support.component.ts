import { Component } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { InputComponent } from '@shared/input/input.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { SupportNeedsStepPage } from './support-needs-step.page';

type User = Details<'supportNeeds'>;

@Component({
  selector: 'app-how-to-support',
  imports: [AccountStepComponent, InputComponent, IonTextarea, OptionalAnswerComponent, ReactiveFormsModule],
  template: `
    @let question = 'How to support ' + firstName() + '?';
    <app-account-step [page]="this" [heading]="isFilled() ? question : 'How to support'">
      <app-optional-answer [readers]="readers" />
      <p>
        Include information on how they can support {{ firstName() }} with things such as meal preparation, clinical
        care, or toileting.
      </p>
      <form [formGroup]="form">
        <zelvo-input>
          <ion-textarea
            autocapitalize="sentences"
            formControlName="supportDescription"
            [attr.aria-label]="question"
            [rows]="4"
          />
        </zelvo-input>
      </form>
    </app-account-step>
  `,
})
export class HowToSupportComponent extends SupportNeedsStepPage<User> {
  readonly step = 'howToSupport';
  readonly form = new FormGroup({ supportDescription: new FormControl('', { nonNullable: true }) });

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('supportNeeds');
  }

  protected fill(user: NonNullable<User>): void {
    this.keep(user);
    this.form.reset({ supportDescription: user.profile?.participantAttributes?.instructionsForCarer ?? '' });
  }

  next(): Promise<void> {
    return this.saveAnswer(() => ({ instructionsForCarer: this.form.getRawValue().supportDescription }));
  }
}
