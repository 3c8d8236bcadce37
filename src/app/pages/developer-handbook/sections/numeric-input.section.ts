/*
 * Describes the numeric input, with code samples for both ways of binding it and a live one at the
 * end. The live input is bound to nothing, so what is typed there goes nowhere else.
 */
import { Component } from '@angular/core';
import { SharedModule } from '@shared/shared.module';

@Component({
  selector: 'app-numeric-input-section',
  imports: [SharedModule],
  template: `
    <p>The numeric input takes numbers such as prices and rates.</p>
    <h3>Input Params:</h3>
    <ul>
      <li><code>disabled</code>: true or false</li>
      <li><code>required</code>: true or false</li>
      <li><code>stepping</code>: the interval between the numbers, 1 by default</li>
    </ul>
    <h3>Use with form control</h3>
    <pre><code>{{ snippets.control }}</code></pre>
    <h3>Use with ngModel</h3>
    <pre><code>{{ snippets.model }}</code></pre>
    <h3>Preview</h3>
    <pre><code>{{ snippets.bare }}</code></pre>
    <div class="example"><app-numeric-input /></div>
  `,
})
export default class NumericInputSection {
  /**
   * Interpolation puts these strings out as text. Written straight into the template, the tags
   * would become live components.
   */
  protected readonly snippets = {
    control: '<app-numeric-input formControlName="rate" />',
    model: '<app-numeric-input [(ngModel)]="rate" />',
    bare: '<app-numeric-input />',
  };
}
