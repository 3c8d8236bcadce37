import { Directive, signal } from '@angular/core';

const shieldMs = 500;

/**
 * Hands that tremble press twice. The second press on a dialog that closes must not reach what it uncovers: "back" in
 * a dialog would also leave the page below.
 */
@Directive({
  selector: 'ion-app',
  host: {
    '[class.shielded]': 'isShielded()',
    '(ionActionSheetWillDismiss)': 'shield()',
    '(ionAlertWillDismiss)': 'shield()',
    '(ionModalWillDismiss)': 'shield()',
    '(ionPopoverWillDismiss)': 'shield()',
  },
})
export class SecondPressDirective {
  protected readonly isShielded = signal(false);
  private timer?: ReturnType<typeof setTimeout>;

  protected shield(): void {
    this.isShielded.set(true);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.isShielded.set(false), shieldMs);
  }
}
