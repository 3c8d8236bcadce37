import { Component, inject } from '@angular/core';
import { type AbstractControl, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { AccountBasePage } from '@components/accounts/account-base.page';
import { ContactService } from '@domains/contacts/contact.service';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { tenDigits } from '@shared/validators/phone-number.validator';

/** For a value that must be another than this one. */
const compareValue =
  (other?: string | null): ValidatorFn =>
  ({ value }: AbstractControl<string>) =>
    value && value === other ? { sameValue: true } : null;

/** Whom to call when something happens to the worker. */
@Component({
  selector: 'app-emergency-contact',
  imports: [HeadingComponent, InputComponent, IonInput, IonSelect, IonSelectOption, ReactiveFormsModule, StepFrame],
  templateUrl: './emergency-contact.page.html',
  styles: 'zelvo-heading { margin-top: 1.5rem; }',
})
export class EmergencyContactPage extends AccountBasePage {
  protected readonly relationships = inject(ContactService).relationships;
  readonly form;
  protected readonly contact;

  constructor() {
    super('contacts', 'Account');
    this.loadAccountData();
    const { contactPhone, profile } = this.user ?? {};
    this.form = this.fb.group({
      carerProfileAttributes: this.fb.group({
        emergencyContactsName: [profile?.emergencyContactsName, [Validators.required, Validators.minLength(5)]],
        emergencyContactsPhone: [
          profile?.emergencyContactsPhone,
          [Validators.required, tenDigits, compareValue(contactPhone)],
        ],
        emergencyContactsRelationship: [profile?.emergencyContactsRelationship, Validators.required],
      }),
    });
    this.contact = this.form.controls.carerProfileAttributes.controls;
  }
}
