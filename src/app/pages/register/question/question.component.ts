import { Component, input } from '@angular/core';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { ReactiveFormsModule } from '@angular/forms';
import { StepFrame } from '@shared/step-frame/step-frame';
import type { QuestionPage } from './question.page';

/**
 * A step that asks one question with a choice of one. What carries the class "description" stands under the question,
 * anything else under the options.
 */
@Component({
  selector: 'app-register-question',
  imports: [InputComponent, RadioGroupComponent, ReactiveFormsModule, StepFrame],
  templateUrl: './question.component.html',
  styles: ':host { display: contents }',
})
export class QuestionComponent {
  readonly page = input.required<QuestionPage>();
}
