import { Component } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { MeetingPage } from '../meeting';
import { MeetingFactsComponent } from '../meeting-facts.component';
import { MeetingFrameComponent } from '../meeting-frame.component';

/** Somebody wants to meet: yes or no? */
@Component({
  selector: 'app-meet-and-greet-confirmation-modal',
  imports: [ButtonComponent, HeadingComponent, IonFooter, IonToolbar, MeetingFactsComponent, MeetingFrameComponent],
  template: `
    <app-meeting-frame title="Meet and greet" [isLoading]="isLoading()">
      @if (meeting()) {
        @let name = other()?.firstName;
        <zelvo-heading heading="h2" color="purple-500">{{ name }} sent you a meet and greet invite</zelvo-heading>
        <p>
          Get to know {{ name }} and
          {{
            isWorker
              ? 'set expectations based on the services you offer.'
              : 'find out if they’re the right fit for you.'
          }}
        </p>
        <img alt="" [src]="picture" />
        <app-meeting-facts [meeting]="meeting()" />
      }
      <ion-footer slot="footer">
        <ion-toolbar>
          <div class="buttons">
            <zelvo-button category="outline" expand="block" [disabled]="!meeting()" (onClick)="answer('decline')"
              >Decline</zelvo-button
            >
            <zelvo-button expand="block" [disabled]="!meeting()" (onClick)="answer('accept')">Accept</zelvo-button>
          </div>
        </ion-toolbar>
      </ion-footer>
    </app-meeting-frame>
  `,
  styles: `
    img {
      display: block;
      width: min(60%, 14rem);
      margin: 1.5rem auto;
    }
  `,
})
export class MeetAndGreetConfirmationModalComponent extends MeetingPage {
  protected readonly picture = brandImage('meet-and-greet.svg');
}
