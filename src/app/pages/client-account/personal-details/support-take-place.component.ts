import { Component } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { getStateNameMap } from '@core/options/option-lists';
import { IonInput } from '@ionic/angular/ion-input';
import type { Suburb } from '@shared/auto-complete/auto-complete.service';
import { SuburbSelectorModalInputComponent } from '@shared/auto-complete/suburb-selector-modal-input.component';
import { InputComponent } from '@shared/input/input.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { PersonalStepPage } from './personal-step.page';

type User = Details<'supportTakePlace'>;

const states = getStateNameMap();
const text = () => new FormControl('', { nonNullable: true, validators: Validators.required });

/** The place of support, which is the address of the account's holder, too. */
@Component({
  selector: 'app-support-take-place',
  imports: [AccountStepComponent, InputComponent, IonInput, ReactiveFormsModule, SuburbSelectorModalInputComponent],
  template: `
    @let suburb = form.controls.participantAddressLine2;
    <app-account-step [page]="this" heading="Where will the support take place?">
      <form [formGroup]="form">
        <zelvo-input label="Address">
          <ion-input autocapitalize="words" formControlName="participantAddressLine1" />
          <p class="warn">Provide an address</p>
        </zelvo-input>
        @if (isFilled()) {
          <zelvo-input label="Postcode/suburb" [hasError]="suburb.showError()">
            <app-suburb-selector-modal-input
              title="Postcode/suburb"
              [asInput]="true"
              [originalForm]="true"
              [isRequired]="suburb.showError()"
              [suburb]="suburb.value"
              (click)="suburb.markAsTouched()"
              (updated)="suburbChanged($event)"
            />
            <p class="warn">Provide a postcode/suburb</p>
          </zelvo-input>
        }
      </form>
    </app-account-step>
  `,
})
export class SupportTakePlaceComponent extends PersonalStepPage<User> {
  readonly step = 'supportTakePlace';
  readonly form = new FormGroup({
    participantAddressLine1: text(),
    /** The suburb as people read it; what is sent stands in `place`. */
    participantAddressLine2: text(),
  });
  private profileId?: string | null;
  private place = { suburb: '', state: '', postcode: '' };

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('supportTakePlace');
  }

  /** What was chosen before doesn't outlive what the person sees. */
  protected fill({ profile }: NonNullable<User>): void {
    this.profileId = profile?.id;
    const suburb = profile?.participantAddressLine2 ?? '';
    const state = profile?.participantState ?? '';
    const postcode = profile?.participantPostcode ?? '';
    this.place = { suburb, state, postcode };
    this.form.reset({
      participantAddressLine1: profile?.participantAddressLine1 ?? '',
      participantAddressLine2: suburb && `${suburb} ${states[state] ?? state} ${postcode}`,
    });
  }

  protected suburbChanged({ suburb, state, postcode, address }: Suburb): void {
    this.place = { suburb, state: states[state] ?? state, postcode };
    this.form.controls.participantAddressLine2.setValue(address);
  }

  next(): Promise<void> {
    return this.submit({
      check: () => this.isComplete(this.form),
      save: () => {
        const addressLine1 = this.form.getRawValue().participantAddressLine1;
        const { suburb: addressLine2, state, postcode } = this.place;
        return this.consumerAccountService.updateConsumerDetails({
          ...{ addressLine1, addressLine2, state, postcode },
          profile: {
            id: this.profileId,
            participantAddressLine1: addressLine1,
            participantAddressLine2: addressLine2,
            participantPostcode: postcode,
            participantState: state,
          },
        });
      },
    });
  }
}
