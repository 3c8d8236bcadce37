import { Component, input } from '@angular/core';
import { type FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { InputComponent } from '@shared/input/input.component';

/** What people may write about a job, a person or a worker. */
export const textRules = [Validators.minLength(10), Validators.maxLength(1500)];

/** A field for one of a job's long texts. What carries the class "description" stands under its label. */
@Component({
  selector: 'app-job-text',
  imports: [InputComponent, IonTextarea, ReactiveFormsModule],
  template: `
    @let text = control();
    <zelvo-input [label]="label()" [size]="size()">
      <ng-content select=".description" ngProjectAs=".description" />
      <ion-textarea
        autoGrow
        autocapitalize="sentences"
        autocomplete="on"
        autocorrect="on"
        spellcheck
        rows="7"
        [formControl]="text"
        [placeholder]="placeholder()"
      />
      <div class="warn">
        @if (text.hasError('required')) {
          <p>Please enter a description.</p>
        } @else if (text.hasError('minlength')) {
          <p>{{ tooShort() }}</p>
        } @else if (text.hasError('maxlength')) {
          <p>Please enter a shorter description.</p>
        }
      </div>
    </zelvo-input>
  `,
})
export class JobTextComponent {
  readonly control = input.required<FormControl<string>>();
  readonly label = input.required<string>();
  readonly size = input<'default' | 'large'>('default');
  readonly placeholder = input('');
  readonly tooShort = input('Please enter a longer description.');
}
