import { Component, ElementRef, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import type { Details } from '@domains/client-account/consumer-account.service';
import { injectIntoSight } from '@core/util/into-sight';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { writeQuietly } from '@shared/forms/value-accessor';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { AccountStepComponent } from '../frame/account-step.component';
import { OptionalAnswerComponent } from '../frame/optional-answer.component';
import { HouseholdStepPage } from './household-step.page';

type User = Details<'houseHoldDetails'>;

/** No answer is kept as no answer. */
const yesOrNo = () => new FormControl<boolean | null>(null);
const text = () => new FormControl('', { nonNullable: true });

@Component({
  selector: 'app-household-info',
  imports: [
    AccountStepComponent,
    InputComponent,
    IonCheckbox,
    IonTextarea,
    OptionalAnswerComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  template: `
    <app-account-step [page]="this" heading="Household information">
      <app-optional-answer [readers]="readers" />
      <form [formGroup]="houseHoldInfoForm">
        @for (question of questions; track question.name) {
          <zelvo-input noBorder [label]="question.label">
            <p class="description">{{ question.text }}</p>
            <zv-radio-group
              radioStyle="oval-grid"
              [formControlName]="question.name"
              [options]="yesOrNo"
              (ionChange)="showEquipmentList()"
            />
          </zelvo-input>
        }
        @if (isEquipmentAvailable()) {
          <zelvo-input #equipmentList label="Equipment list">
            <ion-textarea autocapitalize="sentences" formControlName="equipmentList" [rows]="4" />
          </zelvo-input>
        }
        <zelvo-input label="Access information">
          <p class="description">
            Include details about parking and access to the place where you’ll be receiving support.
          </p>
          <ion-textarea autocapitalize="sentences" formControlName="accessInformation" [rows]="4" />
        </zelvo-input>
        <ion-checkbox
          class="tick-row"
          alignment="start"
          justify="start"
          labelPlacement="end"
          formControlName="premisesConsideredSafe"
          >I’ve inspected the place where support will take place and consider it a safe working environment for a
          support worker.</ion-checkbox
        >
      </form>
    </app-account-step>
  `,
})
export class HouseholdInfoComponent extends HouseholdStepPage<User> {
  private readonly bringIntoSight = injectIntoSight();
  private readonly equipmentList = viewChild('equipmentList', { read: ElementRef<HTMLElement> });

  readonly step = 'houseHoldInformation';
  readonly houseHoldInfoForm = new FormGroup({
    offStreetParking: yesOrNo(),
    access: yesOrNo(),
    smokers: yesOrNo(),
    equipmentAvailable: yesOrNo(),
    equipmentList: text(),
    accessInformation: text(),
    premisesConsideredSafe: new FormControl(false, { nonNullable: true }),
  });
  protected readonly yesOrNo = [
    { id: true, name: 'Yes' },
    { id: false, name: 'No' },
  ];
  protected readonly questions = [
    { name: 'offStreetParking', label: 'Parking', text: 'Is there off-street parking available?' },
    {
      name: 'access',
      label: 'Access',
      text: 'Is there easy access to the place the support will take place?',
    },
    {
      name: 'smokers',
      label: 'Smoking',
      text: 'Are there smokers at the place where the support will take place?',
    },
    { name: 'equipmentAvailable', label: 'Equipment', text: 'Is the required support equipment available?' },
  ];
  protected readonly isEquipmentAvailable = toSignal(this.houseHoldInfoForm.controls.equipmentAvailable.valueChanges);

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('houseHoldDetails');
  }

  protected fill(user: NonNullable<User>): void {
    this.user = user;
    const { profile } = user;
    writeQuietly(() =>
      this.houseHoldInfoForm.reset({
        offStreetParking: profile?.householdParking ?? null,
        access: profile?.householdAccess ?? null,
        smokers: profile?.householdSmokers ?? null,
        equipmentAvailable: profile?.householdEquipment ?? null,
        equipmentList: profile?.equipmentList ?? '',
        accessInformation: profile?.accessInformation ?? '',
        premisesConsideredSafe: !!profile?.householdPremisesConsideredSafe,
      }),
    );
  }

  /** It opens below the answer that was just given. */
  protected showEquipmentList(): void {
    if (!this.equipmentList()) this.bringIntoSight(() => this.equipmentList()?.nativeElement);
  }

  next(): Promise<void> {
    return this.saveAnswers(() => {
      const answers = this.houseHoldInfoForm.getRawValue();
      const wasSafe = this.user?.profile?.householdPremisesConsideredSafe;
      return {
        accessInformation: answers.accessInformation,
        equipmentList: answers.equipmentAvailable ? answers.equipmentList : '',
        householdParking: answers.offStreetParking,
        householdAccess: answers.access,
        householdEquipment: answers.equipmentAvailable,
        householdSmokers: answers.smokers,
        // An empty box says no only where there was an answer.
        householdPremisesConsideredSafe: answers.premisesConsideredSafe || (wasSafe && false),
      };
    });
  }
}
