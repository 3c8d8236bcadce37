/*
 * Shows the radio group in each of its four styles, from a list of examples built once when the
 * component is created. The template loops over that list, and inGrid supplies the three variants
 * that both grid styles share.
 */
import { Component } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { radioGroupOptions, shortRadioGroupOptions } from '../demo-data';

/**
 * Serves as the caption in both grid runs, so it occurs twice in the list of examples.
 */
const columns = 'Custom grid: --grid-template-columns suits the columns to longer or shorter texts';

/**
 * Captions repeat and the first example has none, so the loop tracks by index. With a root size of
 * 16px the smallest column is 85px: at a width of 370px, four columns need 388px with a 16px gap
 * and don't fit, but 364px with the 8px gap, and do.
 */
@Component({
  selector: 'app-radio-group-section',
  imports: [SharedModule],
  template: `
    <p>The radio group takes one choice from a list.</p>
    <h3>Input Params:</h3>
    <ul>
      <li><code>options</code>: the choices, each with name, id and value</li>
      <li>
        <code>valueField</code>: id (the default), name or value: the field of a choice that becomes the control’s value
      </li>
      <li><code>disabled</code>: true or false</li>
      <li>
        <code>radioStyle</code>: oval (ovals over the full width), oval-grid (ovals in a grid), default-grid (radio
        buttons in a grid) or default (radio buttons over the full width)
      </li>
      <li><code>size</code>: a text</li>
    </ul>
    <h3>CSS Variables:</h3>
    <p>Both act only with the styles oval-grid and default-grid.</p>
    <ul>
      <li><code>--grid-template-columns</code>: the grid’s columns (optional)</li>
      <li><code>--gap</code>: the gap between the grid’s cells (optional, 16px by default)</li>
    </ul>
    <h3>Radio group with form control</h3>
    <pre><code>{{ snippets.control }}</code></pre>
    <h3>Radio group with ngModel</h3>
    <pre><code>{{ snippets.model }}</code></pre>
    <pre><code>{{ snippets.bare }}</code></pre>
    @for (example of examples; track $index) {
      @if (example.caption) {
        <p>{{ example.caption }}</p>
      }
      <div [class]="example.style.startsWith('default') ? 'ion-margin-bottom' : 'example'">
        <zv-radio-group
          size="small"
          [class]="example.classes ?? ''"
          [options]="example.options"
          [radioStyle]="example.style"
        />
      </div>
    }
  `,
  styles: `
    .radio-custom-grid-template {
      --grid-template-columns: repeat(auto-fit, minmax(5.3125rem, 1fr));
    }
    .radio-custom-gap {
      --gap: 8px;
    }
  `,
})
export default class RadioGroupSection {
  protected readonly snippets = {
    control: '<zv-radio-group formControlName="gender" [options]="options" />',
    model: '<zv-radio-group [(ngModel)]="gender" (ionChange)="genderChanged()" [options]="options" />',
    bare: '<zv-radio-group [options]="options" />',
  };
  /**
   * Makes eight examples: one plain, three in a grid, one oval, three ovals in a grid. An entry
   * without a caption gets no paragraph.
   */
  protected readonly examples: {
    caption?: string;
    style: 'default' | 'default-grid' | 'oval' | 'oval-grid';
    classes?: string;
    /**
     * Both option lists must have this one shape.
     */
    options: typeof radioGroupOptions;
  }[] = [
    { style: 'default', options: radioGroupOptions },
    ...this.inGrid('Radio Button (Grid)', 'default-grid'),
    { caption: 'Oval Radio Group', style: 'oval', options: radioGroupOptions },
    ...this.inGrid('Oval Radio Group (Grid)', 'oval-grid'),
  ];

  /**
   * Can be called from the field initialiser above because methods exist before fields are set.
   * The narrow type of style keeps out the two full-width styles, on which the CSS variables have
   * no effect.
   */
  private inGrid(caption: string, style: 'default-grid' | 'oval-grid') {
    const classes = 'radio-custom-grid-template';
    return [
      { caption, style, options: radioGroupOptions },
      { caption: columns, style, classes, options: shortRadioGroupOptions },
      { caption: 'Custom --gap', style, classes: `${classes} radio-custom-gap`, options: shortRadioGroupOptions },
    ];
  }
}
