/*
 * Shows a tile group fed from the handbook page's tileGroupData, with the same data printed as
 * JSON below it.
 */
import { JsonPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { TileGroupComponent } from '@shared/tile-group/tile-group.component';
import { DeveloperHandbookComponent } from '../developer-handbook.component';

@Component({
  selector: 'app-tile-group-section',
  imports: [JsonPipe, TileGroupComponent],
  template: `
    <p>The tile group takes any number of choices in a form, each of them a tile.</p>
    <p>It has 4 inputs:</p>
    <ul>
      <li><code>name</code>: the header of the selection</li>
      <li><code>options</code>: the options to select from</li>
      <li><code>selectedOptions</code>: the options that are selected already</li>
      <li><code>disabled</code>: switches selecting off</li>
    </ul>
    <div class="bg-white example">
      <app-tile-group [name]="group.name" [options]="group.value" [selectedOptions]="selected" />
    </div>
    <p>What is selected can be read from <code>options</code>: those whose <code>isChecked</code> is true.</p>
    <pre><code>{{ group.value | json }}</code></pre>
  `,
})
export default class TileGroupSection {
  /**
   * The tiles and the JSON share this one object. A copy for either would break the link by which
   * a change of isChecked in the options shows up below.
   */
  protected readonly group = inject(DeveloperHandbookComponent).tileGroupData;
  /**
   * The input takes a list, so even a single preselected option stands in an array.
   */
  protected readonly selected = ['required_afternoon'];
}
