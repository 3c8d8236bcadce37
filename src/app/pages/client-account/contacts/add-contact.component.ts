import { NgTemplateOutlet } from '@angular/common';
import { afterNextRender, Component, computed, ElementRef, inject, Injector, input, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { SendOnce } from '@core/api/send-once.service';
import type { Details } from '@domains/client-account/consumer-account.service';
import { ContactService } from '@domains/contacts/contact.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { SingleFlight } from '@core/util/single-flight';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { InputComponent } from '@shared/input/input.component';
import { PersonNameDirective } from '@shared/forms/person-name.directive';
import { HeadingComponent } from '@shared/heading/heading.component';
import { AccountStepPage } from '../frame/account-page';
import { AccountStepComponent } from '../frame/account-step.component';
import { PermissionComponent } from '../frame/permission.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { firstWrongText } from '../frame/wrong-texts';
import { type ContactGroup, contactGroup } from './contact-form';

type User = Details<'contacts'>;

interface Opening {
  /** The place in the client's list of contacts, from 1. */
  currentStep: number;
  action: 'add' | 'update';
}

const maxContacts = 4;
/** Whoever is to be deleted may have been stored by other rules. */
const isWrong = ({ invalid, value }: ContactGroup) => invalid && !value._destroy;

/**
 * The contacts of a client, one at a time; they are saved together. It is a page that stays while the person goes from one
 * contact to the next, or a modal for one contact over the list of those to whom a support note can go.
 */
@Component({
  selector: 'app-add-contact',
  imports: [
    AccountStepComponent,
    BannerComponent,
    ButtonComponent,
    DialogFrameComponent,
    HeadingComponent,
    InputComponent,
    IonInput,
    IonSelect,
    IonSelectOption,
    NgTemplateOutlet,
    NotLoadedComponent,
    PermissionComponent,
    PersonNameDirective,
    ReactiveFormsModule,
  ],
  templateUrl: './add-contact.component.html',
  styleUrl: './add-contact.component.scss',
})
export class AddContactComponent extends AccountStepPage<User> {
  readonly closeModal = injectCloseOwnModal<'success'>();
  private readonly query = toSignal(inject(ActivatedRoute).queryParamMap);
  private readonly injector = inject(Injector);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly deleting = new SingleFlight();
  private readonly sendOnce = inject(SendOnce);

  /** Makes it a modal. */
  readonly actionsFromShiftNote = input<Opening>();

  readonly title = 'My contacts';
  readonly start = '/client-account/contacts';
  readonly steps = this.consumerAccountService.contactsDetailsSteps;
  protected readonly maxContacts = maxContacts;
  protected readonly relationships = inject(ContactService).relationships;

  private readonly user = signal<User>(null);
  protected readonly isSelf = computed(() => this.user()?.profile?.participantRelationship === 'Self');
  protected readonly person = computed(() =>
    this.isSelf() ? 'you' : (this.user()?.profile?.participantAttributes?.firstName ?? ''),
  );
  readonly contacts = signal<ContactGroup[]>([]);
  readonly currentStep = signal(1);
  protected readonly contact = computed(() => this.contacts()[this.currentStep() - 1]);
  protected readonly shownContacts = computed(() => this.contacts().slice(this.currentStep() - 1, this.currentStep()));
  protected readonly wrongs = computed(() => {
    const contact = this.contact();
    if (!contact) return undefined;
    const { relationshipCode, name, phone, email } = contact.controls;
    return {
      relationshipCode: firstWrongText(relationshipCode, { required: 'Select a relationship.' }),
      name: firstWrongText(name, {
        required: 'Provide a full name.',
        isParticipant: 'Can’t be the person receiving support.',
        isHolder: 'Can’t be the person managing this account.',
        pattern: "Can't contain numeric or special characters.",
      }),
      phone: firstWrongText(phone, {
        required: 'Provide a valid phone number.',
        pattern: 'Provide a valid phone number.',
      }),
      email: firstWrongText(email, { email: 'Provide a valid email address.' }),
    };
  });

  get step(): string {
    return `addContact${this.currentStep()}`;
  }

  override ionViewWillEnter(): void {
    this.currentStep.set(this.actionsFromShiftNote()?.currentStep ?? (Number(this.query()?.get('currentStep')) || 1));
    super.ionViewWillEnter();
  }

  protected load(): Promise<User> {
    return this.consumerAccountService.getConsumerDetails('contacts');
  }

  protected fill(user: NonNullable<User>): void {
    this.user.set(user);
    const stored = user.profile?.contactsAttributes ?? [];
    const contacts = stored.map(contact => contactGroup(this.names(), contact));
    const wanted = this.actionsFromShiftNote()?.action === 'add' ? Infinity : this.currentStep();
    const step = Math.min(wanted, contacts.length + 1, Math.max(maxContacts, contacts.length));
    if (step > contacts.length) contacts.push(contactGroup(this.names()));
    this.currentStep.set(step);
    this.list(contacts);
  }

  next(): Promise<boolean> {
    const isNew = this.actionsFromShiftNote()?.action === 'add';
    return this.save(`Contact ${isNew ? 'created' : 'updated'} successfully`, () => this.goOn());
  }

  protected addAnother(): Promise<void> {
    return this.submit({
      check: () => this.areComplete(),
      then: () => {
        this.list([...this.contacts(), contactGroup(this.names())]);
        return this.show(this.contacts().length);
      },
    });
  }

  override async back(): Promise<unknown> {
    const step = this.currentStep();
    if (step === 1) return this.toStart();
    const contact = this.contact();
    if (!this.isTold()) {
      if (contact?.controls.id.value) contact.reset();
      else this.list(this.contacts().filter(other => other !== contact));
    }
    return this.show(step - 1);
  }

  protected delete(): void {
    void this.deleting.run(() => this.askAndDelete());
  }

  private async askAndDelete(): Promise<void> {
    const isSure = await this.overlays.ask({
      header: 'Confirmation',
      message: 'Are you sure you want to delete this contact?',
      no: 'CANCEL',
      yes: 'DELETE',
    });
    const contact = this.contact();
    if (!isSure || !contact) return;
    const { id, emergency, _destroy } = contact.controls;
    if (!id.value) {
      const step = this.currentStep();
      this.list(this.contacts().filter(other => other !== contact));
      await this.show(Math.max(step - 1, 1));
      return;
    }
    if (emergency.value && this.emergencyContacts() <= 1) {
      return this.overlays.tellFailure(
        undefined,
        'This emergency contact can not be deleted. Assign another emergency contact before attempting to delete this one.',
      );
    }
    _destroy.setValue(true);
    // A mark that stayed behind would delete the contact with the next change.
    if (!(await this.save('Contact deleted successfully', this.toStart))) _destroy.setValue(false);
  }

  /** The whole list goes out. False when it didn't, which is told. */
  private async save(success: string, leave: () => Promise<unknown>): Promise<boolean> {
    let isSaved = false;
    await this.submit({
      check: () => this.areComplete() && this.emergencyContacts() > 0,
      incomplete: () =>
        this.areComplete()
          ? this.overlays.tellFailure(undefined, 'You must have at least 1 emergency contact listed.')
          : this.tellIncomplete(),
      save: async () => {
        const send = () => this.send();
        await this.sendOnce.run('contacts', send, () => this.findAdded(), { words: this.written(), correct: send });
        isSaved = true;
      },
      then: async () => {
        if (!this.actionsFromShiftNote()) return leave();
        await this.closeModal('success');
        return this.overlays.alert(notice('Success', success));
      },
    });
    return isSaved;
  }

  private send(): Promise<unknown> {
    const profile = { id: this.user()?.profile?.id, contactsAttributes: this.written() };
    return this.consumerAccountService.updateConsumerDetails({ profile });
  }

  private written() {
    return this.contacts().map(contact => contact.getRawValue());
  }

  /** The new ones that have arrived. With their ids here, the next sending changes them and adds nobody. */
  private async findAdded(): Promise<unknown> {
    const ids = this.contacts().map(({ controls }) => controls.id);
    const stored = (await this.load())?.profile?.contactsAttributes ?? [];
    const added = stored.filter(({ id }) => !ids.some(({ value }) => value === id));
    const unknown = ids.filter(({ value }) => !value);
    // There may be more by now than were sent: those come last.
    if (!added.length || added.length > unknown.length) return undefined;
    added.forEach(({ id }, index) => unknown[index]!.setValue(id));
    return added;
  }

  /** What is stored by now has to be read again: the new ones have their ids. */
  private async goOn(): Promise<unknown> {
    const step = this.currentStep() + 1;
    if (step > this.contacts().length) {
      return this.consumerAccountService.redirectToSpecificPath('/client-account/payment-details');
    }
    await this.show(step);
    return this.refresh();
  }

  /** They are saved together, and what is highlighted may belong to one that isn't on the screen. */
  protected override async tellIncomplete(): Promise<unknown> {
    const wrong = this.contacts().filter(isWrong);
    if (!wrong.includes(this.contact()!)) await this.show(this.contacts().indexOf(wrong[0]!) + 1);
    return super.tellIncomplete();
  }

  /** The same page goes on with another contact. */
  private async show(step: number): Promise<void> {
    this.currentStep.set(step);
    afterNextRender(
      () => {
        const heading = this.element.querySelector<HTMLElement>('ion-content h2');
        if (heading) heading.tabIndex = -1;
        heading?.focus();
        void this.element.querySelector('ion-content')?.scrollToTop();
      },
      { injector: this.injector },
    );
    if (this.actionsFromShiftNote()) return;
    await this.consumerAccountService.redirectToSpecificPath(`${this.start}/add-contact`, step);
  }

  private isTold(): boolean {
    const { relationshipCode, name, phone } = this.contact()?.value ?? {};
    return !!relationshipCode && !!name && !!phone;
  }

  /** As many steps as contacts. */
  private list(contacts: ContactGroup[]): void {
    this.contacts.set(contacts);
    if (this.actionsFromShiftNote()) return;
    this.steps.steps().forEach(({ key }, index) => this.steps.update(key, { isShown: index < contacts.length }));
  }

  private names() {
    const user = this.user();
    const person = user?.profile?.participantAttributes;
    return { participant: `${person?.firstName} ${person?.lastName}`, holder: `${user?.firstName} ${user?.lastName}` };
  }

  private areComplete(): boolean {
    for (const contact of this.contacts()) contact.markAllAsTouched();
    return !this.contacts().some(isWrong);
  }

  private emergencyContacts(): number {
    return this.contacts().filter(({ value }) => value.emergency).length;
  }
}
