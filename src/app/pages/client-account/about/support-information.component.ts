import { Component, computed } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { InputComponent } from '@shared/input/input.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { AboutStepPage } from './about-step.page';

@Component({
  selector: 'app-support-information',
  imports: [AccountStepComponent, InputComponent, IonTextarea, OptionalAnswerComponent, ReactiveFormsModule],
  template: `
    <app-account-step [page]="this" [heading]="isFilled() ? question() : 'Support information'">
      <app-optional-answer [readers]="readers" />
      <p>May include <b>personality, interests, medical information,</b> etc.</p>
      <form [formGroup]="supportInformationForm">
        <zelvo-input>
          <ion-textarea
            autocapitalize="sentences"
            formControlName="supportDescription"
            [attr.aria-label]="question()"
            [placeholder]="firstName() + ' is...'"
            [rows]="4"
          />
        </zelvo-input>
      </form>
    </app-account-step>
  `,
})
export class SupportInformationComponent extends AboutStepPage<Details<'about'>> {
  readonly step = 'supportInformation';
  protected readonly question = computed(
    () => `What’s important for support workers to know about ${this.firstName()}?`,
  );
  readonly supportInformationForm = new FormGroup({
    supportDescription: new FormControl('', { nonNullable: true }),
  });

  protected load() {
    return this.consumerAccountService.getConsumerDetails('about');
  }

  protected fill(user: NonNullable<Details<'about'>>): void {
    this.keep(user);
    const supportDescription = user.profile?.participantAttributes?.aboutSocialNeeds ?? '';
    this.supportInformationForm.reset({ supportDescription });
  }

  next(): Promise<void> {
    return this.saveAnswer(() => ({ aboutSocialNeeds: this.supportInformationForm.getRawValue().supportDescription }));
  }
}
