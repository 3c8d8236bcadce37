import { Component, input, output } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';

/** The frame of a decision about a Last Minute job. What carries `slot="answer"` stands in place of `yes`. */
@Component({
  selector: 'app-last-minute-dialog',
  imports: [ButtonComponent, DialogFrameComponent],
  template: `
    <app-dialog-frame title="Last Minute job">
      @if (heading()) {
        <h2>{{ heading() }}</h2>
      }
      <ng-content />
      <div class="buttons">
        <zelvo-button category="outline" expand="block" (onClick)="close()">{{ no() }}</zelvo-button>
        @if (yes(); as label) {
          <zelvo-button expand="block" (onClick)="agreed.emit()">{{ label }}</zelvo-button>
        }
        <ng-content select="[slot=answer]" />
      </div>
    </app-dialog-frame>
  `,
  styles: ':host { display: contents; }',
})
export class LastMinuteDialogComponent {
  protected readonly close = injectCloseOwnModal();

  readonly heading = input<string>();
  readonly no = input.required<string>();
  readonly yes = input<string>();
  readonly agreed = output();
}
