import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { injectHelp } from '../meeting';
import { MeetingFrameComponent } from '../meeting-frame.component';

const calls = 'For your privacy and convenience, we’ve provided in-app phone and video calls.';
const forWorkers = {
  lead: `Get to know a client before you start providing support. ${calls}`,
  points: [
    'Ask any questions you have',
    'Find out what services the client would like',
    'Discuss what you can and can’t do',
  ],
};
const forClients = {
  lead: `Meet and greets are free and will help you decide if a support provider is right for you. ${calls}`,
  points: [
    'Ask questions',
    'Tell them more about yourself and how you want to be supported',
    'Find things you have in common',
  ],
};

/** Explains why people meet before they agree on work. */
@Component({
  selector: 'app-learn-more-meet-and-greet',
  imports: [ButtonComponent, MeetingFrameComponent],
  template: `
    <app-meeting-frame title="Set up a meet and greet">
      <p>{{ texts.lead }}</p>
      <ul>
        @for (point of texts.points; track point) {
          <li>{{ point }}</li>
        }
      </ul>
      <zelvo-button expand="block" (onClick)="setUp()">Set up a meet and greet</zelvo-button>
      <p class="more">
        Know what questions to ask to get the most out of your meet and greet with this helpful checklist.
      </p>
      <zelvo-button category="outline" expand="block" icon="zv-external-link" iconSlot="end" (onClick)="openHelp()"
        >Meet and greet checklist</zelvo-button
      >
    </app-meeting-frame>
  `,
  styles: `
    ul {
      margin: 1.5rem 0;
      padding: 1rem 1rem 1rem 2rem;
      border-radius: 0.5rem;
      background: var(--zv-grey-50);
    }
    .more {
      margin-top: 1.5rem;
    }
    li + li {
      margin-top: 0.5rem;
    }
  `,
})
export class LearnMorePage {
  private readonly navController = inject(NavController);
  private readonly conversationId = inject(ActivatedRoute).snapshot.params['id'] as string;

  protected readonly texts = inject(AuthService).userIs('carer') ? forWorkers : forClients;
  protected readonly openHelp = injectHelp();

  protected setUp(): void {
    void this.navController.navigateForward(`/meet-and-greet/create/${this.conversationId}`);
  }
}
