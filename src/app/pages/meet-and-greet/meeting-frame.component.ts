import { Component, input } from '@angular/core';
import { injectOwnPage } from '@core/routes/own-page';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { PersonHeadingComponent } from '@shared/heading/person-heading.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

/** The frame of every page about a meet and greet: with whom it is, then the content. The class `buttons` is the footer. */
@Component({
  selector: 'app-meeting-frame',
  imports: [IonContent, IonFooter, PageHeaderComponent, PersonHeadingComponent],
  template: `
    <app-page-header [title]="title()" [leave]="back" [isLoading]="isLoading()" />
    <ion-content [color]="color()">
      <div class="column">
        @if (person(); as person) {
          <app-person-heading [person]="person">{{ heading() }}</app-person-heading>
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
    app-person-heading {
      margin-bottom: 1rem;
    }
    ion-footer:empty {
      display: none;
    }
  `,
})
export class MeetingFrameComponent {
  private readonly ownPage = injectOwnPage();

  readonly title = input.required<string>();
  readonly heading = input<string>();
  /** Whom one meets, once it is known. */
  readonly person = input<ReturnType<PersonHeadingComponent['person']>>();
  readonly color = input('white-0');
  readonly isLoading = input(false);

  protected readonly back = () => this.ownPage.leave('conversations');
}
