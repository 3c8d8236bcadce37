import { Component, inject } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { PhoneNumberFormatterDirective } from '@shared/phone-numbers/phone-number-formatter.directive';
import { SharedModule } from '@shared/shared.module';
import { inputStateOptions } from '../demo-data';
import { VardipickDirective } from '../date-picker/vardipick.directive';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

interface Example {
  title: string;
  control: keyof DeveloperHandbookComponent['inputForm']['controls'];
  label: string;
  warning: string;
  description?: string;
  icon?: string;
  iconSlot?: 'end';
}

@Component({
  selector: 'app-input-section',
  imports: [
    IonInput,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    PhoneNumberFormatterDirective,
    SharedModule,
    VardipickDirective,
  ],
  templateUrl: './input.section.html',
  styles: `
    h2 {
      margin: 0 var(--ion-padding);
      padding-top: 1rem;
    }
  `,
})
export default class InputSection {
  protected readonly page = inject(DeveloperHandbookComponent);
  protected readonly states = inputStateOptions;

  protected readonly examples: Example[] = [
    {
      title: 'vardipick input',
      control: 'inputDate1',
      label: 'Label',
      icon: 'zv-calendar-line',
      iconSlot: 'end',
      warning: 'Select date.',
    },
    ...(['inputDate2', 'inputDate3'] as const).map(control => ({
      title: 'Date selector',
      control,
      label: 'Label',
      icon: 'zv-calendar-line',
      iconSlot: 'end' as const,
      warning: 'Select date.',
    })),
    {
      title: 'Time selector',
      control: 'inputTime',
      label: 'Label',
      icon: 'zv-clock-line',
      iconSlot: 'end',
      warning: 'Select time.',
    },
    {
      title: 'Text field',
      control: 'inputText',
      label: 'Label (optional)',
      icon: 'zv-dollar-sign',
      warning: 'Enter value.',
    },
    {
      title: 'Mobile Phone Number Field',
      control: 'inputTel',
      label: 'Mobile number',
      description: 'e.g. 0412 345 678 or +61 412 345 678',
      warning: 'Invalid phone number',
    },
    { title: 'Text Area field', control: 'inputTextArea', label: 'Label', warning: 'Enter value.' },
    {
      title: 'Drop down field',
      control: 'inputDropDown',
      label: 'Label',
      warning: 'Select an option from the list.',
    },
  ];
}
