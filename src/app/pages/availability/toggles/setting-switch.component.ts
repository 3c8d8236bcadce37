import { Component, computed, input, linkedSignal } from '@angular/core';
import { HeadingComponent } from '@shared/heading/heading.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { SwitchComponent } from '@shared/switch/switch.component';

interface Setting {
  /** Absent until it is known. */
  value(): boolean | undefined;
  hasFailed?(): boolean;
  refresh?: () => Promise<void>;
}

/** One setting with its switch. */
@Component({
  selector: 'app-setting-switch',
  imports: [HeadingComponent, NotLoadedComponent, SwitchComponent],
  template: `
    <div class="row" [class.unknown]="!isReady()">
      <zelvo-heading heading="h2" headingStyle="h4">{{ heading() }}</zelvo-heading>
      <app-switch [ariaLabel]="heading()" [change]="change()" [isReady]="isReady()" [(isOn)]="isOn" />
    </div>
    @if (setting().hasFailed?.()) {
      <app-not-loaded what="This setting" [refresh]="setting().refresh!" />
    } @else {
      <div class="texts" [class.unknown]="!isReady()">
        <p [class.silent]="!isOn()">{{ textWhenOn() }}</p>
        <p [class.silent]="isOn()">{{ textWhenOff() }}</p>
      </div>
    }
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
    /* Both texts keep their room, so that nothing below moves with the switch. */
    .texts {
      display: grid;
      color: var(--zv-grey-400);
    }
    p {
      grid-area: 1 / 1;
      margin: 0;
    }
    .silent,
    .unknown :is(app-switch, p) {
      visibility: hidden;
    }
  `,
})
export class SettingSwitchComponent {
  readonly heading = input.required<string>();
  readonly textWhenOn = input.required<string>();
  readonly textWhenOff = input.required<string>();
  readonly setting = input.required<Setting>();
  /** Carries a change out, and gives the position that holds from then on. */
  readonly change = input.required<(isOn: boolean) => Promise<boolean>>();

  protected readonly isReady = computed(() => this.setting().value() !== undefined);
  protected readonly isOn = linkedSignal(() => !!this.setting().value());
}
