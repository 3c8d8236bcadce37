import { Component, input } from '@angular/core';
import { type Avatar, UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';

/** With whom an agreement is made. */
@Component({
  selector: 'app-other-party',
  imports: [UserAvatarGqlComponent],
  template: `
    <user-avatar-gql [avatar]="avatar()" [name]="name()" />
    <div>
      <h2 class="h4">{{ name() }}</h2>
      @if (typeOfCare(); as text) {
        <p>{{ text }}</p>
      }
    </div>
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 0.75rem;
      align-items: center;
    }
    div {
      flex: 1 1 5rem;
      min-width: 0;
    }
    h2,
    p {
      margin: 0;
    }
    p {
      color: var(--zv-grey-400);
    }
  `,
})
export class OtherPartyComponent {
  readonly name = input<string | null>();
  readonly avatar = input<Avatar | null>();
  readonly typeOfCare = input<string | null>();
}
