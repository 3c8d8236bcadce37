import { Component, input } from '@angular/core';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { injectFinishSetup } from './finish-setup';

/** Names the step, and lets the worker leave it for later. */
@Component({
  selector: 'app-onboarding-header',
  imports: [ButtonComponent, HeadingComponent],
  template: `
    <zelvo-heading heading="h2" class="first"
      ><span class="page">{{ pageTitle() }}</span
      >{{ subTitle() }}</zelvo-heading
    >
    @if (showSkip()) {
      <zelvo-button category="link" class="ion-text-end" (onClick)="skipStep()">Skip</zelvo-button>
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: space-between;
      align-items: end;
      padding-inline: var(--ion-padding);
    }

    .page {
      display: block;
      font-size: 1rem;
      font-weight: 400;
    }
  `,
})
export class OnboardingHeaderComponent {
  readonly pageTitle = input('');
  readonly subTitle = input('');
  readonly showSkip = input(false);

  protected readonly skipStep = injectFinishSetup();
}
