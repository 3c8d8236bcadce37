import { Component, computed, inject, input, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ConsumerAccountService } from '@core/client-account/consumer-account.service';
import { AppConfig } from '@core/config/app-config';
import { ContactService } from '@core/contacts/contact.service';
import { BasePage } from '@core/overlays/base-page';
import { actionFailed } from '@core/overlays/texts';
import { UtilityService } from '@core/overlays/utility.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { WhitespaceRequiredDirective } from '@shared/forms/whitespace-required.directive';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';
import { contactGroup, contactList } from './contact-form';

interface Opening {
  /** The place in the client's list of contacts, from 1. */
  currentStep: number;
  action: 'add' | 'update';
}

/** Adds or changes one contact of a client, over the list of those to whom a support note can go. */
@Component({
  selector: 'app-add-contact',
  imports: [
    BannerComponent,
    ButtonComponent,
    HeadingComponent,
    InputComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonInput,
    IonProgressBar,
    IonSelect,
    IonSelectOption,
    IonTitle,
    IonToggle,
    IonToolbar,
    ModalBackComponent,
    ReactiveFormsModule,
    WhitespaceRequiredDirective,
  ],
  templateUrl: './add-contact.component.html',
  styleUrl: './add-contact.component.scss',
})
export class AddContactComponent extends BasePage {
  private readonly consumerAccountService = inject(ConsumerAccountService);
  private readonly utilityService = inject(UtilityService);
  private readonly showFirstError = injectShowFirstError();
  private readonly saving = new SingleFlight();

  readonly actionsFromShiftNote = input.required<Opening>();

  protected readonly relationships = inject(ContactService).relationships;
  protected readonly website = AppConfig.links.website;
  private readonly profile = signal<{ id: string | null; isSelf: boolean; firstName: string } | null>(null);
  protected readonly contacts = signal(contactList({ participant: '', holder: '' }, []));
  protected readonly step = signal(0);
  protected readonly contact = computed(() => this.contacts().controls[this.step() - 1]);
  protected readonly isSelf = computed(() => !!this.profile()?.isSelf);
  protected readonly firstName = computed(() => this.profile()?.firstName ?? '');

  constructor() {
    super('AddContactComponent');
  }

  async ionViewWillEnter(): Promise<void> {
    try {
      const user = await this.consumerAccountService.getConsumerDetails('contacts');
      if (!user?.profile) return;
      const { id, participantRelationship, participantAttributes: person, contactsAttributes } = user.profile;
      const names = {
        participant: `${person?.firstName} ${person?.lastName}`,
        holder: `${user.firstName} ${user.lastName}`,
      };
      const list = contactList(names, contactsAttributes ?? []);
      const { action, currentStep } = this.actionsFromShiftNote();
      if (action === 'add' || !list.length) list.push(contactGroup(names));
      this.step.set(action === 'add' ? list.length : currentStep);
      this.contacts.set(list);
      this.profile.set({
        id: id ?? null,
        isSelf: participantRelationship === 'Self',
        firstName: person?.firstName ?? '',
      });
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
    }
  }

  protected openPrivacyPolicy(): void {
    void this.utilityService.openExternalLink(`${this.website}/privacy-policy/`);
  }

  protected submit(): void {
    const isNew = this.actionsFromShiftNote().action === 'add';
    void this.saving.run(async () => void (await this.save(`Contact ${isNew ? 'created' : 'updated'} successfully`)));
  }

  protected delete(): void {
    void this.saving.run(async () => {
      const isSure = await this.overlays.ask({
        header: 'Confirmation',
        message: 'Are you sure you want to delete this contact?',
        no: 'CANCEL',
        yes: 'DELETE',
      });
      if (!isSure) return;
      const { emergency, _destroy } = this.contact()!.controls;
      if (emergency.value && this.emergencyContacts() <= 1) {
        return this.showErrorAlert(
          'This emergency contact can not be deleted. Assign another emergency contact before attempting to delete this one.',
        );
      }
      _destroy.setValue(true);
      // A mark that stayed behind would delete the contact with the next change.
      if (!(await this.save('Contact deleted successfully'))) _destroy.setValue(false);
    });
  }

  /** The whole list goes out. False when it didn't, which is told. */
  private async save(success: string): Promise<boolean> {
    const list = this.contacts();
    if (list.invalid) {
      list.markAllAsTouched();
      await (
        await this.overlays.alert({
          header: 'Invalid Data',
          message: 'Please fill in highlighted fields',
          buttons: [{ text: 'Ok' }],
        })
      ).closed;
      this.showFirstError();
      return false;
    }
    if (!this.emergencyContacts()) {
      await this.showErrorAlert('You must have at least 1 emergency contact listed.');
      return false;
    }
    const profile = { id: this.profile()!.id, contactsAttributes: list.getRawValue() };
    try {
      await this.overlays.busy('Loading...', () => this.consumerAccountService.updateConsumerDetails({ profile }));
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
      return false;
    }
    await this.closeModal('success');
    await this.showOkAlert(success);
    return true;
  }

  private emergencyContacts(): number {
    return this.contacts().controls.filter(({ value }) => value.emergency).length;
  }
}
