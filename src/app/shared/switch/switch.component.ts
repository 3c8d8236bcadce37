import { Component, input, model } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';

/**
 * A switch whose change takes hold at once, with the back end or after a question. It follows the press, and in the end it
 * shows what holds: the kit's own keeps the position to which it was pressed, also when nothing came of it.
 */
@Component({
  selector: 'app-switch',
  imports: [IonToggle],
  template: `
    <ion-toggle
      [justify]="justify()"
      [labelPlacement]="labelPlacement()"
      [aria-label]="ariaLabel()"
      [checked]="isOn()"
      [disabled]="!isReady()"
      (ionChange)="onSwitch($event.target)"
      ><ng-content
    /></ion-toggle>
  `,
})
export class SwitchComponent {
  readonly isOn = model(false);
  /** Carries a change out, tells the person when it fails, and gives the position that holds from then on. */
  readonly change = input.required<(isOn: boolean) => Promise<boolean>>();
  /** Until its position is known, nobody can use it. */
  readonly isReady = input(true);
  readonly justify = input<'start' | 'end' | 'space-between'>('space-between');
  readonly labelPlacement = input<'start' | 'end'>('start');
  /** For one whose words stand elsewhere. */
  readonly ariaLabel = input<string>();

  private isChanging = false;

  protected async onSwitch(toggle: HTMLIonToggleElement): Promise<void> {
    try {
      // A press during a change has no effect.
      if (!this.isChanging) await this.carryOut(toggle.checked);
    } finally {
      toggle.checked = this.isOn();
    }
  }

  private async carryOut(isWanted: boolean): Promise<void> {
    let holds = this.isOn();
    this.isChanging = true;
    this.isOn.set(isWanted);
    try {
      holds = await this.change()(isWanted);
    } finally {
      this.isOn.set(holds);
      this.isChanging = false;
    }
  }
}
