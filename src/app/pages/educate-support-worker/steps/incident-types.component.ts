import { Component, computed, input } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { ButtonComponent } from '@shared/button/button.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';

const types = [
  {
    name: 'Unreasonable use of force',
    path: 'sirs-home-services-reportable-incidents-unreasonable-use-force',
    meaning: 'Hitting, pushing, grabbing or handling a client roughly.',
  },
  {
    name: 'Unlawful sexual contact or inappropriate sexual conduct',
    path: 'sirs-home-services-reportable-incidents-unlawful-sexual-contact-or-inappropriate-sexual-conduct',
    meaning: 'Any sexual act, touch or remark towards a client that is against the law or has no place in their care.',
  },
  {
    name: 'Psychological or emotional abuse',
    path: 'sirs-home-services-reportable-incidents-psychological-or-emotional-abuse',
    meaning: 'Yelling at a client, threatening, humiliating or ignoring them.',
  },
  {
    name: 'Stealing or financial coercion by a staff member',
    path: 'reportable-incidents-stealing-or-financial-coercion-staff-member',
    meaning: 'Taking a client’s money or belongings, or pressing them about money, gifts or their will.',
  },
  {
    name: 'Neglect',
    path: 'sirs-home-services-reportable-incidents-neglect',
    meaning: 'Leaving a client without the care that they need, such as meals, medicine or help with washing.',
  },
  {
    name: 'Inappropriate use of restrictive practices',
    path: 'sirs-home-services-reportable-incidents-inappropriate-use-restrictive-practices',
    meaning:
      'Limiting what a client can do, or where they can go, in a way that their care plan doesn’t allow, such as by locked doors or calming medicine.',
  },
  {
    name: 'Missing clients',
    path: 'sirs-home-services-reportable-incidents-missing-consumers',
    meaning: 'A client goes missing while they receive care, and there is reason to tell the police.',
  },
  {
    name: 'Unexpected death',
    path: 'sirs-home-services-reportable-incidents-unexpected-death',
    meaning: 'A client dies, and a mistake in their care, or care that was missing, may have played a part.',
  },
].map(({ path, ...type }) => ({
  ...type,
  link: { ctaLink: `${AppConfig.links.agedCareCommission}/resources/${path}` },
}));

/** Some of the types of incidents that a provider must report, each with the regulator's page about it. */
@Component({
  selector: 'app-incident-types',
  imports: [ButtonComponent, OpenLinkButtonDirective],
  template: `
    <ol class="letters" [start]="from() + 1">
      @for (type of shown(); track type.name) {
        <li>
          <zelvo-button class="multi-line" category="link" zelvoOpenLinkButton [link]="type.link">{{
            type.name
          }}</zelvo-button>
          <p>{{ type.meaning }}</p>
        </li>
      }
    </ol>
  `,
  styleUrl: '../training-content.scss',
})
export class IncidentTypesComponent {
  readonly from = input.required<number>();
  readonly to = input.required<number>();

  protected readonly shown = computed(() => types.slice(this.from(), this.to()));
}
