import { Component } from '@angular/core';
import { Validators } from '@angular/forms';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonItem } from '@ionic/angular/ion-item';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { StepFrame } from '@shared/step-frame/step-frame';
import { RegisterBasePage } from '../register-base.page';

const SUPPORT_SERVICES_LIST = [
  {
    value: 'Social',
    title: 'Daily living, social and community activities',
    details: 'Social support, housework, transport, meal prep and more.',
  },
  {
    value: 'Personal',
    title: 'Personal care',
    details: 'Showering, hoist and transfer, assistance with medication and more.',
  },
  { value: 'Nurse', title: 'Nursing', details: 'Wound care, catheter care and more.' },
  { value: 'Allied', title: 'Allied health', details: 'Occupational therapy, physiotherapy and more.' },
];

@Component({
  selector: 'app-consumer-services',
  imports: [HeadingComponent, InputComponent, IonCheckbox, IonItem, StepFrame],
  templateUrl: './consumer-services.component.html',
  styleUrl: './consumer-services.component.scss',
})
export class ConsumerServicesComponent extends RegisterBasePage {
  protected readonly services = SUPPORT_SERVICES_LIST;
  protected readonly chosen = this.fb.nonNullable.control(
    this.account.consumer_profile_attributes?.services_required ?? [],
    Validators.required,
  );
  readonly form = this.fb.group({ consumer_profile_attributes: this.fb.group({ services_required: this.chosen }) });

  constructor() {
    super('services', 'consumer');
  }

  /** The list keeps the order in which the services are offered. */
  protected tick(service: string, isTicked: boolean): void {
    const isChosen = (value: string) => (value === service ? isTicked : this.chosen.value.includes(value));
    this.chosen.setValue(this.services.map(({ value }) => value).filter(isChosen));
    this.chosen.markAsDirty();
  }
}
