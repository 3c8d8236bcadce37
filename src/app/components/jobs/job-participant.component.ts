import { Component, input } from '@angular/core';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { HeadingComponent } from '@shared/heading/heading.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { AgeRangePipe } from './age-range.pipe';

/** Who receives the support. */
@Component({
  selector: 'app-job-participant',
  imports: [AgeRangePipe, HeadingComponent, TitleCasePipe],
  template: `
    @let person = participant();
    <zelvo-heading [heading]="heading()" [headingStyle]="headingStyle()">{{
      person.firstName | titleCase
    }}</zelvo-heading>
    <p>
      @if (person.age !== null) {
        <span>{{ person.age | ageRange }} years old</span>
      }
      @if (person.gender && person.gender !== 'NotDisclosed') {
        <span>{{ person.gender | titleCase }}</span>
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
  readonly participant = input.required<NonNullable<PostedJob['participant']>>();
  readonly heading = input('h3');
  readonly headingStyle = input('h4');
}
