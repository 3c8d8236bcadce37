import { Component } from '@angular/core';
import { QuestionComponent } from '../question/question.component';
import { QuestionPage } from '../question/question.page';

const CONSUMER_REQUEST_CALL_FROM_QUILLBY = [
  { id: true, name: 'I want a call from Quillby' },
  { id: false, name: 'Skip' },
];

@Component({
  selector: 'app-request-call-from-quillby',
  imports: [QuestionComponent],
  template: `
    <app-register-question [page]="this">
      <div class="description">
        <p>
          To access your Home Care Package, you must have a provider. Quillby is a Home Care Package provider affiliated
          with Zelvo. They are self-managed which means you maximise your package hours with lower costs compared to
          traditional (non self managed) providers.
        </p>
        <p>
          <strong>Get a free 15-minute welcome call with Quillby</strong>. They'll guide you through the process and
          help you get started.
        </p>
      </div>
    </app-register-question>
  `,
})
export class RequestCallFromQuillbyComponent extends QuestionPage {
  readonly question = 'Are you looking for a Home Care Package provider?';
  readonly options = CONSUMER_REQUEST_CALL_FROM_QUILLBY;

  constructor() {
    super('request-call-from-quillby', 'consumer', 'consumer_profile_attributes.request_call_from_quillby');
  }
}
