import { Component, input } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { StepFrame } from '@shared/step-frame/step-frame';
import type { QuestionPage } from './question.page';

/**
 * A step that asks one question with a choice of one. What carries the class "description" stands under the question,
 * anything else under the options.
 */
@Component({
  selector: 'app-register-question',
  imports: [SharedModule, StepFrame],
  templateUrl: './question.component.html',
  styles: ':host { display: contents }',
})
export class QuestionComponent {
  readonly page = input.required<QuestionPage>();
}
