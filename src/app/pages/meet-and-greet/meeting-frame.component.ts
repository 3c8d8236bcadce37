import { Component, input } from '@angular/core';
import { injectOwnPage } from '@core/routes/own-page';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { type Avatar, UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

interface Person {
  displayName?: string | null;
  avatar?: Avatar | null;
}

/** The frame of every page about a meet and greet: with whom it is, then the content. The class `buttons` is the footer. */
@Component({
  selector: 'app-meeting-frame',
  imports: [HeadingComponent, IonContent, IonFooter, PageHeaderComponent, UserAvatarGqlComponent],
  template: `
    <app-page-header [title]="title()" [leave]="back" [isLoading]="isLoading()" />
    <ion-content [color]="color()">
      <div class="column">
        @if (person(); as person) {
          <div class="who">
            <user-avatar-gql aria-hidden="true" [avatar]="person.avatar" [name]="person.displayName" />
            <zelvo-heading heading="h2" color="purple-500">{{ heading() }}</zelvo-heading>
          </div>
        }
        <ng-content />
      </div>
    </ion-content>
    <ion-footer><ng-content select=".buttons" /></ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    .column {
      max-width: 40rem;
      margin: 0 auto;
      padding: 1.5rem 1rem;
    }
    .who {
      display: flex;
      gap: 0.75rem;
      align-items: center;
      margin-bottom: 1rem;
    }
    zelvo-heading {
      flex: 1;
      min-width: 0;
      margin: 0;
      text-wrap: balance;
    }
    ion-footer:empty {
      display: none;
    }
    /* The heading needs the room. */
    @container screen (width < 14rem) {
      user-avatar-gql {
        display: none;
      }
    }
  `,
})
export class MeetingFrameComponent {
  private readonly ownPage = injectOwnPage();

  readonly title = input.required<string>();
  readonly heading = input<string>();
  /** Whom one meets, once it is known. */
  readonly person = input<Person | null>();
  readonly color = input('white-0');
  readonly isLoading = input(false);

  protected readonly back = () => this.ownPage.leave('conversations');
}
