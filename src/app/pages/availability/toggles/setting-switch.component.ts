import { Component, input, model } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { HeadingComponent } from '@shared/heading/heading.component';

/** One setting with its switch. What the person switches is put back without a word when it doesn't hold. */
@Component({
  selector: 'app-setting-switch',
  imports: [HeadingComponent, IonToggle],
  template: `
    <div class="row">
      <zelvo-heading heading="h2" headingStyle="h3">{{ heading() }}</zelvo-heading>
      <ion-toggle
        [aria-label]="heading()"
        [checked]="isOn()"
        [disabled]="!isReady()"
        (ionChange)="onSwitch($event.target)"
      />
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

  private isChanging = false;

  protected async onSwitch(toggle: HTMLIonToggleElement): Promise<void> {
    if (!this.isChanging) {
      this.isChanging = true;
      this.isOn.set(toggle.checked);
      this.isOn.set(await this.change()(toggle.checked));
      this.isChanging = false;
    }
    toggle.checked = this.isOn();
  }
}
