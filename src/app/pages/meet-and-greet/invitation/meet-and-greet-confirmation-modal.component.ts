import { Component } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { ButtonComponent } from '@shared/button/button.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { MeetingPage } from '../meeting';
import { MeetingFactsComponent } from '../meeting-facts.component';
import { MeetingFrameComponent } from '../meeting-frame.component';

/** Somebody wants to meet: yes or no? */
@Component({
  selector: 'app-meet-and-greet-confirmation-modal',
  imports: [ButtonComponent, MeetingFactsComponent, MeetingFrameComponent, NotLoadedComponent],
  template: `
    @let name = other()?.firstName;
    <app-meeting-frame
      title="Meet and greet"
      color="lilac-50"
      [heading]="name + ' sent you a meet and greet invite'"
      [person]="other()"
      [isLoading]="isLoading()"
    >
      @if (meeting()) {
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
      } @else if (record.hasFailed()) {
        <app-not-loaded what="The invite" [refresh]="load" />
      }
      <div class="buttons">
        <zelvo-button category="outline" expand="block" [disabled]="!meeting()" (onClick)="answer('decline')"
          >Decline</zelvo-button
        >
        <zelvo-button expand="block" [disabled]="!meeting()" (onClick)="answer('accept')">Accept</zelvo-button>
      </div>
    </app-meeting-frame>
  `,
  styles: `
    img {
      display: block;
      width: min(80%, 18rem);
      margin: 1rem auto;
    }
  `,
})
export class MeetAndGreetConfirmationModalComponent extends MeetingPage {
  protected readonly picture = brandImage('meet-and-greet.svg');
}
