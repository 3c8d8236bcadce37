/*
 * Shows one required text area for the support the worker offers, with sample texts below it. Text
 * comes down through agreedService into a form control kept inside the component, and each edit
 * goes up through valueChange as a plain string. The parent never sees the control, so it asks for
 * the error state by setting hasSubmitted. Two effects carry these inputs over to the control.
 */
import { Component, effect, input, output } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { AgreementExamplesComponent } from './agreement-examples.component';
import { injectStreamlinedFlow } from './streamlined-flow';

const examples = [
  '“I’ll help Alex get ready for physiotherapy on Tuesdays and Fridays. I’ll drive Alex there in my car, wait in reception and drive back home. Then we’ll spend time together until the family arrives.”',
  '“I’ll provide social support, companionship and leisure activities for Alex, at home or out and about. Alex will pay for activities and parking. I’ll provide a phone and a vehicle.”',
];

/** What the worker will do, and where. */
@Component({
  selector: 'app-agreement-support-services-form',
  imports: [AgreementExamplesComponent, HeadingComponent, InputComponent, IonTextarea, ReactiveFormsModule],
  template: `
    <zelvo-heading heading="h2">Support services</zelvo-heading>
    <zelvo-input label="Service description">
      <p class="description">
        Describe the support services you'll provide and the location.
        @if (!isStreamlinedFlowEnabled()) {
          Include specific details to ensure you and your client have the same understanding.
        }
      </p>
      <ion-textarea
        autocapitalize="sentences"
        autocomplete="on"
        autocorrect="on"
        autoGrow
        placeholder="Enter services. e.g. Mondays from 9am - 12pm from 20th March. Cleaning, preparing lunch and assistance with personal grooming."
        rows="4"
        spellcheck
        [formControl]="serviceDescription"
        (ionInput)="valueChange.emit($event.detail.value ?? '')"
      />
      <p class="warn">Please enter agreed service details</p>
    </zelvo-input>
    <app-agreement-examples [isOpen]="true" [examples]="examples" [isStreamlined]="isStreamlinedFlowEnabled()" />
  `,
  styles: ':host { display: block; }',
})
export class AgreementSupportServicesFormComponent {
  /**
   * Null and undefined both end up as an empty text in the control.
   */
  readonly agreedService = input<string | null>();
  /** The person wants to go on: what is missing shows. */
  readonly hasSubmitted = input(false);
  readonly valueChange = output<string>();

  protected readonly examples = examples;
  protected readonly isStreamlinedFlowEnabled = injectStreamlinedFlow();
  protected readonly serviceDescription = new FormControl('', { nonNullable: true, validators: Validators.required });

  constructor() {
    effect(() => {
      // Writes only a text that differs. When a parent feeds an emitted value straight back, the
      // control already holds it, so no second setValue runs the validators again and wipes an
      // error set by hand below.
      const text = this.agreedService() ?? '';
      if (text !== this.serviceDescription.value) this.serviceDescription.setValue(text);
    });
    // Depends on hasSubmitted alone, because the control's value is not a signal: it runs when the
    // flag turns true, not on later typing.
    effect(() => {
      if (!this.hasSubmitted()) return;
      const { serviceDescription } = this;
      serviceDescription.markAsTouched();
      // Validators.required accepts a text of blanks, so "   " would pass as a description.
      // Setting the same error by hand covers that case, and it lasts until the next edit
      // validates the control again.
      if (!serviceDescription.value.trim()) serviceDescription.setErrors({ required: true });
    });
  }
}
