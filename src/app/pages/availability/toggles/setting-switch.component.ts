import { Component, input, model } from '@angular/core';
import { HeadingComponent } from '@shared/heading/heading.component';
import { SwitchComponent } from '@shared/switch/switch.component';

/** One setting with its switch. */
@Component({
  selector: 'app-setting-switch',
  imports: [HeadingComponent, SwitchComponent],
  template: `
    <div class="row">
      <zelvo-heading heading="h2" headingStyle="h3">{{ heading() }}</zelvo-heading>
      <app-switch [ariaLabel]="heading()" [change]="change()" [isReady]="isReady()" [(isOn)]="isOn" />
    </div>
    <p>{{ isOn() ? textWhenOn() : textWhenOff() }}</p>
  `,
  styles: `
    .row {
      display: flex;
      gap: 1rem;
      align-items: center;
      justify-content: space-between;
    }
    zelvo-heading {
      margin-block: 0;
    }
    p {
      margin: 0;
    }
  `,
})
export class SettingSwitchComponent {
  readonly heading = input.required<string>();
  readonly textWhenOn = input.required<string>();
  readonly textWhenOff = input.required<string>();
  /** Until its value is known, a switch can't be used. */
  readonly isReady = input(true);
  readonly isOn = model(false);
  /** Carries a change out, and gives the position that holds from then on. */
  readonly change = input.required<(isOn: boolean) => Promise<boolean>>();
}
