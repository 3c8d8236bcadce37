import { Component } from '@angular/core';
import { SharedModule } from '@shared/shared.module';
import { designFile, designTool } from '../addresses';

@Component({
  selector: 'app-zelvo-section-section',
  imports: [SharedModule],
  template: `
    <h3>Description and Usage</h3>
    <p>
      The zelvo section spaces headings and texts alike on long pages: profile, agreement, support hours and job view.
      Sections and sub-sections are headed by <code>zelvo-heading</code> or by an HTML heading of the class
      <code>heading</code>.
    </p>
    <h3>Design {{ designTool }}</h3>
    <p>Check the typography-spacing and examples section for details</p>
    <zelvo-button category="link" class="ion-margin-vertical" [href]="address"
      >Design {{ designTool }}, Typography</zelvo-button
    >
    <h3>Style</h3>
    <ul>
      <li><code>--section-margin</code>, 3.5rem by default</li>
      <li><code>--subsection-margin</code>, 1.5rem by default</li>
    </ul>
    <h3>Template - Code Snippet</h3>
    <p>The project's snippet <code>zelvo-section</code> writes the frame of a section.</p>
    <h3>Example</h3>
    <div class="example">
      <div class="zelvo-section">
        <zelvo-heading heading="h3">Section heading with description</zelvo-heading>
        <p class="description">Every worker on the platform is checked before their first job.</p>
        <div class="sub-section">
          <zelvo-heading heading="h4">Sub section 1</zelvo-heading>
          <div class="description"><p>All workers hold a current police check.</p></div>
        </div>
        <div class="sub-section">
          <zelvo-heading heading="h4">Sub section 2</zelvo-heading>
          <div class="description">
            <p class="ion-text-wrap">{{ checks }}</p>
          </div>
        </div>
      </div>
      <div class="zelvo-section">
        <zelvo-heading heading="h3">Section heading without description</zelvo-heading>
        <div class="sub-section">
          <zelvo-heading heading="h4">Sub section 1</zelvo-heading>
          <div class="description">
            <p class="ion-text-wrap">{{ checks }}</p>
          </div>
        </div>
        <div class="sub-section">
          <zelvo-heading heading="h4">Checks and qualifications</zelvo-heading>
          <div class="description">
            <p class="ion-text-wrap">{{ checks }}</p>
          </div>
        </div>
      </div>
    </div>
  `,
})
export default class ZelvoSectionSection {
  protected readonly designTool = designTool;
  protected readonly address = `${designFile}/typography`;
  protected readonly checks =
    'Workers hold a current police check and, where the work asks for it, a working-with-children check and the qualifications for the services that they offer.';
}
