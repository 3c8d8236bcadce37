import { Component, input } from '@angular/core';
import { CollapsibleComponent } from '@shared/collapsible/collapsible.component';

/** How others have put it, for who wants to see. */
@Component({
  selector: 'app-job-text-examples',
  imports: [CollapsibleComponent],
  template: `
    <app-collapsible
      title="Examples from other jobs"
      headingType="h3"
      headingStyle="h5"
      icon="zv-alert-circle-line"
      iconColor="purple-400"
      headingColor="purple-400"
      [isPanelExpanded]="false"
    >
      <div class="content">
        @for (example of examples(); track $index) {
          <h4>Example {{ $index + 1 }}</h4>
          @if (example.length > 1) {
            <ul>
              @for (line of example; track line) {
                <li>{{ $first ? '“' : '' }}{{ line }}{{ $last ? '”' : '' }}</li>
              }
            </ul>
          } @else {
            <p>“{{ example[0] }}”</p>
          }
        }
      </div>
    </app-collapsible>
  `,
  styles: `
    h4 {
      margin: 0.75rem 0 0.25rem;
      font-size: 1rem;
      font-weight: 700;
    }
    ul,
    p {
      margin: 0;
      font-style: italic;
    }
    ul {
      padding-inline-start: 1.25rem;
    }
  `,
})
export class JobTextExamplesComponent {
  /** The lines of each; several are a list. */
  readonly examples = input.required<readonly (readonly string[])[]>();
}
