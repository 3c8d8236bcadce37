import { Component, input } from '@angular/core';
import { type Avatar, UserAvatarGqlComponent } from '../avatars/user-avatar-gql.component';
import { HeadingComponent } from './heading.component';

interface Person {
  displayName?: string | null;
  avatar?: Avatar | null;
}

/** The heading of what is between two people, beside the other one's face. */
@Component({
  selector: 'app-person-heading',
  imports: [HeadingComponent, UserAvatarGqlComponent],
  template: `
    @if (person(); as person) {
      <user-avatar-gql aria-hidden="true" [avatar]="person.avatar" [name]="person.displayName" />
    }
    <zelvo-heading heading="h2" color="purple-500"><ng-content /></zelvo-heading>
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      gap: 0.75rem;
      align-items: center;
      min-width: 0;
    }
    zelvo-heading {
      flex: 1;
      min-width: 0;
      margin: 0;
      text-wrap: balance;
    }
    /* The heading needs the room. */
    @container screen (width < 14rem) {
      user-avatar-gql {
        display: none;
      }
    }
  `,
})
export class PersonHeadingComponent {
  readonly person = input<Person | null>();
}
