import { Component, input } from '@angular/core';
import type { JobParticipant } from '@domains/post-jobs/post-job-object';
import { HeadingComponent } from '@shared/heading/heading.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { PersonFactsPipe } from './age-range.pipe';

/** Who receives the support. */
@Component({
  selector: 'app-job-participant',
  imports: [HeadingComponent, PersonFactsPipe, TitleCasePipe],
  template: `
    @let person = participant();
    <zelvo-heading [heading]="heading()" [headingStyle]="headingStyle()">{{
      person.firstName | titleCase
    }}</zelvo-heading>
    <p>
      @for (fact of person | personFacts; track fact) {
        <span>{{ fact }}</span>
      }
    </p>
  `,
  styles: `
    :host {
      display: block;
    }
    zelvo-heading {
      margin: 0;
    }
    p {
      display: flex;
      flex-wrap: wrap;
      column-gap: 0.875rem;
      margin: 0;
    }
  `,
})
export class JobParticipantComponent {
  readonly participant = input.required<JobParticipant>();
  readonly heading = input('h3');
  readonly headingStyle = input('h4');
}
