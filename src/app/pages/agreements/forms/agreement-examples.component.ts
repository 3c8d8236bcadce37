import { Component, input } from '@angular/core';
import { CollapsibleComponent } from '@shared/collapsible/collapsible.component';

/** What other workers wrote. Anything else that helps stands below it. */
@Component({
  selector: 'app-agreement-examples',
  imports: [CollapsibleComponent],
  template: `
    <app-collapsible
      [noPadding]="true"
      class="no-line"
      headingStyle="h5"
      headingType="h3"
      [title]="isStreamlined() ? 'Examples' : 'Examples from other agreements'"
      [isPanelExpanded]="isOpen()"
    >
      <div class="content">
        @for (example of examples(); track example) {
          <p class="caption" [class.strong]="!isStreamlined()">Example {{ $index + 1 }}</p>
          <blockquote>{{ example }}</blockquote>
        }
        <ng-content />
      </div>
    </app-collapsible>
  `,
  styles: `
    .caption {
      margin: 0.5rem 0 0.25rem;
    }
    .strong {
      font-weight: 700;
    }
    blockquote {
      margin: 0 0 1rem;
      padding: 0.75rem 1rem;
      border-radius: 0.5rem;
      background: var(--zv-lilac-50);
      font-style: italic;
      white-space: pre-line;
    }
  `,
})
export class AgreementExamplesComponent {
  readonly examples = input.required<readonly string[]>();
  readonly isStreamlined = input<boolean>();
  readonly isOpen = input(false);
}
