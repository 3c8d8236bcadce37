import { Component, inject, input } from '@angular/core';
import { ConsumerAccountService } from '@domains/client-account/consumer-account.service';
import { ButtonComponent } from '@shared/button/button.component';

/** Stands under the question of a step that nobody has to answer, and says who will read the answer. */
@Component({
  selector: 'app-optional-answer',
  imports: [ButtonComponent],
  template: `
    <p>It’s optional to answer.</p>
    <zelvo-button category="link" icon="zv-info-line" throttleTime="1000" (onClick)="explain()"
      >What personal info is shared</zelvo-button
    >
  `,
  styles: `
    :host {
      display: block;
    }
    p {
      margin: -0.75rem 0 0;
    }
  `,
})
export class OptionalAnswerComponent {
  private readonly consumerAccountService = inject(ConsumerAccountService);

  readonly readers = input.required<string>();

  protected explain(): void {
    void this.consumerAccountService.openDynamicAlertBox('What personal info is shared', this.readers(), 'OK, GOT IT');
  }
}
