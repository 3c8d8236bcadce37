import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { AccountService } from '@core/account/account.service';
import { describeFailure } from '@core/api';
import type { Details } from '@domains/client-account/consumer-account.service';
import { dateText, type DateValue, now } from '@core/dates';
import { PhoneNumberService } from '@domains/phone-numbers/phone-number.service';
import { IonInput } from '@ionic/angular/ion-input';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { PersonNameDirective } from '@shared/forms/person-name.directive';
import { writeQuietly } from '@shared/forms/value-accessor';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { firstNameRules, lastNameRules, letters } from '@shared/validators/person-name';
import { tenDigits } from '@shared/validators/phone-number.validator';
import { AccountStepComponent, type ShownPerson } from '../frame/account-step.component';
import { ageOf, checkAge, storedDay } from './birth-date';
import { PersonalStepPage } from './personal-step.page';
import { firstWrongText } from '../frame/wrong-texts';

type User = Details<'personReceivingSupport'>;

const lettersOnly = "Can't contain numeric or special characters.";

/** The person who receives support. One who holds the account, too, has the same details as its holder. */
@Component({
  selector: 'app-person-receiving-support',
  imports: [
    AccountStepComponent,
    BannerComponent,
    ButtonComponent,
    DateComponent,
    InputComponent,
    IonIcon,
    IonInput,
    PersonNameDirective,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './person-receiving-support.component.html',
  styleUrl: './person-receiving-support.component.scss',
})
export class PersonReceivingSupportComponent extends PersonalStepPage<User> {
  private readonly accountService = inject(AccountService);
  protected readonly phoneNumbers = inject(PhoneNumberService);

  readonly step = 'personReceivingSupport';
  readonly form = new FormGroup({
    firstName: new FormControl('', { nonNullable: true, validators: firstNameRules }),
    lastName: new FormControl('', { nonNullable: true, validators: lastNameRules }),
    preferredName: new FormControl('', { nonNullable: true, validators: [Validators.minLength(2), letters] }),
    gender: new FormControl('', { nonNullable: true, validators: Validators.required }),
    birthDate: new FormControl<DateValue>('', Validators.required),
    contactPhone: new FormControl('', { nonNullable: true, validators: [Validators.required, tenDigits] }),
  });
  protected readonly genders = [
    { id: 'female', name: 'Female' },
    { id: 'male', name: 'Male' },
    { id: 'NotDisclosed', name: 'Prefer not to say' },
  ];
  protected readonly today = dateText(now(), 'isoDate');

  private readonly user = signal<User>(null);
  protected readonly isVerificationPending = signal(false);
  protected readonly isSelf = computed(() => this.user()?.profile?.participantRelationship === 'Self');
  protected readonly firstName = computed(() => this.user()?.profile?.participantAttributes?.firstName ?? '');
  /** The face of somebody whose account another person holds isn't known. */
  protected readonly shownPerson = computed<ShownPerson | undefined>(() => {
    const { firstName, lastName } = this.user()?.profile?.participantAttributes ?? {};
    if (!firstName) return undefined;
    const name = `${firstName} ${lastName ?? ''}`;
    return this.isSelf()
      ? { name, avatar: this.accountService.user?.avatar }
      : { name, role: 'The person receiving support.' };
  });
  private readonly birthDate = toSignal(this.form.controls.birthDate.valueChanges);
  protected readonly participantAge = computed(() => ageOf(this.birthDate()) ?? 0);
  protected readonly underAgeNotice = computed(
    () =>
      !!this.birthDate() &&
      !this.isSelf() &&
      this.participantAge() < 18 &&
      `${this.firstName()} is under 18 so check workers' profiles to make sure they have a Working with Children Check.`,
  );

  protected readonly wrongs = computed(() => {
    const { firstName, lastName, preferredName, birthDate, contactPhone } = this.form.controls;
    return {
      firstName: firstWrongText(firstName, {
        required: 'Provide a first name.',
        maxlength: 'Maximum 40 characters',
        pattern: lettersOnly,
      }),
      lastName: firstWrongText(lastName, {
        required: 'Provide a last name.',
        minlength: 'Provide a last name.',
        pattern: lettersOnly,
      }),
      preferredName: firstWrongText(preferredName, { minlength: 'Provide a preferred name.', pattern: lettersOnly }),
      birthDate: firstWrongText(birthDate, {
        required: 'Select a birth date.',
        errorState: 'You must be 18 to manage this account.',
      }),
      contactPhone: firstWrongText(contactPhone, {
        required: 'Phone number is required.',
        pattern: 'Provide a valid phone number.',
        bannedPhoneNumber: 'This phone number is banned from using Zelvo',
      }),
    };
  });

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('personReceivingSupport');
  }

  protected fill(user: NonNullable<User>): void {
    this.user.set(user);
    void this.showVerification();
    const person = user.profile?.participantAttributes;
    writeQuietly(() =>
      this.form.reset({
        firstName: person?.firstName ?? '',
        lastName: person?.lastName ?? '',
        preferredName: person?.preferredName ?? '',
        gender: person?.gender ?? '',
        birthDate: storedDay(person?.birthDate),
        contactPhone: person?.contactPhone ?? '',
      }),
    );
    // The list of steps may not have been seen before.
    if (!this.isSelf()) this.steps.update('personManagingAccount', { isShown: true });
  }

  next(): Promise<void> {
    return this.save(this.isSelf() ? [Validators.required, checkAge] : [Validators.required]);
  }

  /** Whoever is added manages the account in the place of this person, whose age no longer matters then. */
  protected redirectToPersonManagingAccountPage(): void {
    void this.save([Validators.required], () => {
      this.steps.update('personManagingAccount', { isShown: true });
      return this.openNext();
    });
  }

  private save(birthDateRules: (typeof checkAge)[], then = () => this.openNext()): Promise<void> {
    return this.submit({
      prepare: () => this.phoneNumbers.markBannedNumber(this.form.controls.contactPhone),
      check: () => {
        const { birthDate } = this.form.controls;
        birthDate.setValidators(birthDateRules);
        birthDate.updateValueAndValidity();
        return this.isComplete(this.form);
      },
      save: () => this.consumerAccountService.updateConsumerDetails(this.answers()),
      then,
    });
  }

  private answers() {
    const { preferredName, ...answers } = this.form.getRawValue();
    const person = { ...answers, birthDate: dateText(answers.birthDate, 'daySent') };
    const profile = this.user()?.profile;
    const participantAttributes = { id: profile?.participantAttributes?.id, preferredName, ...person };
    if (!this.isSelf()) return { profile: { id: profile?.id, participantAttributes } };
    return {
      ...person,
      primaryEmergencyContact: false,
      profile: { id: profile?.id, participantRelationship: 'Self', participantAttributes },
    };
  }

  /** The form doesn't wait for it. */
  private async showVerification(): Promise<void> {
    try {
      this.isVerificationPending.set(
        (await this.consumerAccountService.getConsumerAccountStatus()).showVerificationMessage,
      );
    } catch (failure) {
      console.error('The state of the verification is unknown:', describeFailure(failure));
    }
  }
}
