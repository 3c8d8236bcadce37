import { Component, computed, ElementRef, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { AccountService } from '@core/account/account.service';
import { AccountDialogsService } from '@domains/accounts/account-dialogs.service';
import type { Details } from '@domains/client-account/consumer-account.service';
import { ContactService } from '@domains/contacts/contact.service';
import { dateText, type DateValue, now } from '@core/dates';
import { PhoneNumberService } from '@domains/phone-numbers/phone-number.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { PersonNameDirective } from '@shared/forms/person-name.directive';
import { writeQuietly } from '@shared/forms/value-accessor';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { firstNameRules, letters } from '@shared/validators/person-name';
import { tenDigits } from '@shared/validators/phone-number.validator';
import { AccountStepComponent, type ShownPerson } from '../frame/account-step.component';
import { PermissionComponent } from '../frame/permission.component';
import { checkAge, storedDay } from './birth-date';
import { PersonalStepPage } from './personal-step.page';
import { wrongTexts } from '../frame/wrong-texts';

type User = Details<'personManagingAccount'>;

const lettersOnly = "Can't contain numeric or special characters";

/** The holder of the account, when that isn't the person who receives support. */
@Component({
  selector: 'app-person-managing-account',
  imports: [
    AccountStepComponent,
    BannerComponent,
    ButtonComponent,
    DateComponent,
    InputComponent,
    IonIcon,
    IonInput,
    IonSelect,
    IonSelectOption,
    PermissionComponent,
    PersonNameDirective,
    ReactiveFormsModule,
  ],
  templateUrl: './person-managing-account.component.html',
  styleUrl: './person-managing-account.component.scss',
})
export class PersonManagingAccountComponent extends PersonalStepPage<User> {
  private readonly accountService = inject(AccountService);
  protected readonly phoneNumbers = inject(PhoneNumberService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly removing = new SingleFlight();

  readonly step = 'personManagingAccount';
  readonly form = new FormGroup({
    participantRelationship: new FormControl('', { nonNullable: true, validators: Validators.required }),
    firstName: new FormControl('', { nonNullable: true, validators: firstNameRules }),
    lastName: new FormControl('', { nonNullable: true, validators: [Validators.required, letters] }),
    contactPhone: new FormControl('', { nonNullable: true, validators: [Validators.required, tenDigits] }),
    birthDate: new FormControl<DateValue>('', [Validators.required, checkAge]),
    primaryEmergencyContact: new FormControl(true, { nonNullable: true }),
  });
  protected readonly relationships = inject(ContactService).relationships;
  protected readonly today = dateText(now(), 'isoDate');
  protected readonly dialogs = inject(AccountDialogsService);

  private readonly user = signal<User>(null);
  /** Nobody manages the account for the person who receives support, until this page is saved. */
  protected readonly isNew = computed(() => this.user()?.profile?.participantRelationship === 'Self');
  private readonly participant = computed(() => this.user()?.profile?.participantAttributes);
  protected readonly participantName = computed(() => this.participant()?.firstName ?? '');
  protected readonly question = computed(
    () => `What’s your relationship to ${this.participantName() || 'the person receiving support'}?`,
  );
  protected readonly heading = computed(() => {
    if (this.isNew()) return 'The person managing this account personal details';
    const name = this.user()?.firstName;
    return name ? `${name}’s personal details` : this.title;
  });
  protected readonly shownPerson = computed<ShownPerson | undefined>(() => {
    const { firstName, lastName } = this.user() ?? {};
    if (this.isNew() || !firstName) return undefined;
    const name = `${firstName} ${lastName ?? ''}`;
    return { name, avatar: this.accountService.user?.avatar, role: 'The person managing this account.' };
  });
  protected readonly wrongs = computed(() => {
    const { participantRelationship, firstName, lastName, contactPhone, birthDate } = this.form.controls;
    return {
      participantRelationship: wrongTexts(participantRelationship, { required: 'Select a relationship' }),
      firstName: wrongTexts(firstName, {
        required: 'Provide a first name',
        pattern: lettersOnly,
        maxlength: 'Maximum 40 characters',
      }),
      lastName: wrongTexts(lastName, { required: 'Provide a last name', pattern: lettersOnly }),
      contactPhone: wrongTexts(contactPhone, {
        required: 'Provide a valid phone number',
        pattern: 'Provide a valid phone number',
        bannedPhoneNumber: 'This phone number is banned from using Zelvo',
      }),
      birthDate: wrongTexts(birthDate, {
        required: 'Select a birth date',
        errorState: 'You must be 18 to manage this account.',
      }),
    };
  });

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('personManagingAccount');
  }

  /** What has been typed about a new person is stored nowhere yet. */
  protected fill(user: NonNullable<User>): void {
    this.user.set(user);
    this.steps.update(this.step, { isShown: true });
    if (this.isNew()) {
      void this.element.querySelector('ion-content')?.scrollToTop();
      return;
    }
    writeQuietly(() =>
      this.form.reset({
        participantRelationship: user.profile?.participantRelationship ?? '',
        firstName: user.firstName ?? '',
        lastName: user.lastName ?? '',
        contactPhone: user.contactPhone ?? '',
        birthDate: storedDay(user.birthDate),
        primaryEmergencyContact: !!user.primaryEmergencyContact,
      }),
    );
  }

  next(): Promise<void> {
    return this.submit({
      prepare: () => this.phoneNumbers.markBannedNumber(this.form.controls.contactPhone),
      check: () => this.isComplete(this.form),
      save: () => {
        const { participantRelationship, birthDate, ...holder } = this.form.getRawValue();
        return this.consumerAccountService.updateConsumerDetails({
          ...holder,
          birthDate: dateText(birthDate, 'daySent'),
          profile: { id: this.user()?.profile?.id, participantRelationship },
        });
      },
    });
  }

  protected removeThisPerson(): void {
    void this.removing.run(() => this.askAndRemove());
  }

  /** The person who receives support takes over, and so has to be known in full. */
  private async askAndRemove(): Promise<void> {
    const person = this.participant();
    const { firstName, lastName, gender, birthDate, contactPhone } = person ?? {};
    const name = this.participantName();
    if (![firstName, lastName, gender, birthDate, contactPhone].every(answer => !!answer)) {
      await this.overlays.alert({
        header: `${name}’s personal details are incomplete`,
        message: `Please complete all of ${name}’s  personal details before moving on to the next step.`,
        buttons: [
          { text: 'COMPLETE NOW', handler: () => void this.goBack(`${this.start}/person-receiving-support`, 1) },
        ],
      });
      return;
    }
    const isSure = await this.overlays.ask({
      header: 'Remove person managing this account?',
      message: `By removing this person, ${name} will manage this account.`,
      no: 'CANCEL',
      yes: 'REMOVE',
    });
    if (!isSure) return;
    await this.submit({
      save: async () => {
        await this.consumerAccountService.updateConsumerDetails({
          firstName,
          lastName,
          contactPhone,
          birthDate: dateText(storedDay(birthDate), 'daySent'),
          primaryEmergencyContact: false,
          profile: { id: this.user()?.profile?.id, participantRelationship: 'Self' },
        });
        writeQuietly(() => this.form.reset());
        this.steps.update(this.step, { isShown: false });
      },
      then: () => this.consumerAccountService.redirectToSpecificPath(`${this.start}/account-holder-removed`),
    });
  }
}
