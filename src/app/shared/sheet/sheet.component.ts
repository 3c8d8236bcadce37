import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '../button/button.component';

/**
 * What a sheet holds that rises over the page: a title, what there is to choose, and the buttons that end it. Open it with
 * `cssClass: 'sheet-modal'`; nothing changes before "Done".
 */
@Component({
  selector: 'app-sheet',
  imports: [ButtonComponent],
  template: `
    <div>
      <h2>{{ title() }}</h2>
      @if (chosen(); as text) {
        <p aria-live="polite">{{ text }}</p>
      }
    </div>
    <ng-content />
    <div class="buttons">
      <zelvo-button category="outline" expand="block" (onClick)="cancel.emit()">Cancel</zelvo-button>
      <zelvo-button expand="block" (onClick)="done.emit()">{{ doneLabel() }}</zelvo-button>
    </div>
  `,
  styleUrl: './sheet.component.scss',
})
export class SheetComponent {
  readonly title = input.required<string>();
  /** The present choice in words. */
  readonly chosen = input<string>();
  readonly doneLabel = input('Done');
  readonly cancel = output();
  readonly done = output();
}
