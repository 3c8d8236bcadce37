import { Component, inject } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

@Component({
  selector: 'app-checkbox-group-section',
  imports: [SharedModule],
  template: `
    <p>The checkbox group takes any number of choices from a list. Some can be ticked beforehand.</p>
    <h3>Input Params:</h3>
    <ul>
      <li><code>options:</code> a list of records with name, id, isChecked and icon (for the square style alone)</li>
      <li><code>selectedOptions:</code> the ids that are ticked beforehand</li>
      <li><code>checkboxStyle:</code> oval, square or default</li>
    </ul>
    <h3>CSS Variables:</h3>
    <ul>
      <li><code>--label-padding-left:</code> the space at the left of a label (optional, 1rem by default)</li>
      <li><code>--label-padding-right:</code> the space at the right of a label (optional, 1rem by default)</li>
      <li><code>--item-padding:</code> the space at both sides inside a box (optional, 1rem by default)</li>
      <li><code>--grid-template-columns:</code> the group’s columns (optional)</li>
      <li><code>--gap:</code> the gap between boxes (optional, 16px when the style is oval or square)</li>
    </ul>
    <h3>Checkbox with full-width(default)</h3>
    <div class="ion-margin-bottom"><app-checkbox-group [options]="firstOptions" /></div>
    <h3>Checkbox with 2 column view</h3>
    <div class="ion-margin-bottom">
      <app-checkbox-group class="checkbox-group-columns-2" [options]="otherOptions" />
    </div>
    <h3>Oval Shape Checkbox</h3>
    <div class="example"><app-checkbox-group checkboxStyle="oval" [options]="firstOptions" /></div>
    <h3>Square Shape Checkbox auto-fit with inner padding 8px</h3>
    <div class="example">
      <app-checkbox-group checkboxStyle="square" class="checkbox-group-columns-autofit" [options]="squareOptions" />
    </div>
  `,
  styles: `
    .checkbox-group-columns-2 {
      --grid-template-columns: repeat(auto-fit, minmax(max(8rem, 45%), 1fr));
      --label-padding-right: 0;
    }
    .checkbox-group-columns-autofit {
      --grid-template-columns: repeat(auto-fit, minmax(5.3125rem, 1fr));
      --label-padding-left: 0;
      --label-padding-right: 0;
      --item-padding: 0.5rem;
    }
  `,
})
export default class CheckboxGroupSection {
  private readonly page = inject(DeveloperHandbookComponent);
  protected readonly firstOptions = this.page.checkboxGroupOptions.slice(0, 3);
  protected readonly otherOptions = this.page.checkboxGroupOptions.slice(3);
  protected readonly squareOptions = this.page.squareCheckboxGroupOptions.slice(0, 5);
}
