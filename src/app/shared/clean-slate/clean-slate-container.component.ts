import { Component, input } from '@angular/core';

/** A page in three rows. The empty state in the middle takes what the others leave, while there is one. */
@Component({
  selector: 'zelvo-clean-slate-container',
  template: `
    <div class="rows" [class]="classes()">
      <div><ng-content select=".slate-top" /></div>
      <div class="middle"><ng-content select=".clean-slate" /></div>
      <div><ng-content select=".slate-bottom" /></div>
    </div>
  `,
  styles: `
    :host,
    .rows {
      display: flex;
      flex-direction: column;
      min-height: 100%;
    }
    .rows,
    .middle:not(:empty) {
      flex-grow: 1;
    }
    .middle:not(:empty) {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
    }
  `,
})
export class CleanSlateContainerComponent {
  readonly classes = input('');
}
