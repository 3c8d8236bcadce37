import { Component } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { taxAndSuperSyncTerms } from './tax-and-super-sync-terms';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';

@Component({
  selector: 'app-tax-and-super-sync-terms-and-conditions',
  imports: [ButtonComponent, HeadingComponent, OpenLinkButtonDirective],
  template: `
    <zelvo-heading heading="h2" headingStyle="h5">Terms and Conditions</zelvo-heading>
    <ol>
      @for (section of terms.sections; track section.heading) {
        <li>
          <strong>{{ section.heading }}</strong>
          <ol class="clauses">
            @for (clause of section.clauses; track $index) {
              <li>
                @if (isText(clause)) {
                  {{ clause }}
                } @else {
                  {{ clause.text }}
                  <ul>
                    @for (point of clause.points; track point) {
                      <li>{{ point }}</li>
                    }
                  </ul>
                }
                @if (section.heading === 'No liability for use') {
                  <zelvo-button category="link" zelvoOpenLinkButton [link]="contactLink">contact us.</zelvo-button>
                }
              </li>
            }
          </ol>
        </li>
      }
    </ol>
    @for (paragraph of terms.closing; track paragraph) {
      <p>{{ paragraph }}</p>
    }
  `,
  styles: `
    ol,
    ul {
      padding-inline-start: 1.5rem;
    }
    li {
      margin-block: 0.5rem;
    }
    .clauses {
      list-style: lower-alpha;
    }
  `,
})
export class TaxAndSuperSyncTermsAndConditionsComponent {
  protected readonly terms = taxAndSuperSyncTerms;
  protected readonly contactLink = { ctaType: 'external', ctaLink: `${AppConfig.links.website}/contact-us/` };
  protected readonly isText = (clause: unknown): clause is string => typeof clause === 'string';
}
