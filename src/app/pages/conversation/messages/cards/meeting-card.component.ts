import { Component, computed, inject, type OnInit, signal } from '@angular/core';
import { dateText, onDevice } from '@core/dates';
import { kindOf, type MessageKind } from '@domains/chat/message-kinds';
import { type MeetAndGreet, MeetAndGreetService } from '@domains/meet-and-greets/meet-and-greet.service';
import { NavController } from '@ionic/angular/nav-controller';
import { IonIcon } from '@shared/icons/icon.component';
import { MessageCard } from './message-card';

const outcomes: Partial<Record<MessageKind, string>> = {
  meet_and_greet_accepted: 'accepted',
  meet_and_greet_declined: 'declined',
  meet_and_greet_cancelled: 'cancelled',
};

/** An invitation to a meet and greet, or what became of it. */
@Component({
  selector: 'app-meeting-card',
  imports: [IonIcon],
  template: `
    @let meeting = this.meeting();
    @let text = outcome();
    @if (text !== undefined) {
      <div class="bubble">
        <span class="text">{{ text }}</span>
      </div>
    } @else {
      <div class="card">
        <div class="body">
          @if (isMine()) {
            <p>
              You have invited {{ meeting.firstName }} to a meet and greet on <b>{{ meeting.date }}</b> at
              <b>{{ meeting.time }}</b>. {{ meeting.firstName }} will need to accept or decline this invite.
            </p>
          } @else {
            <p>
              {{ meeting.firstName }} has invited you to a meet and greet on <b>{{ meeting.date }}</b> at
              <b>{{ meeting.time }}</b>.
            </p>
          }
        </div>
        @if (isOpen()) {
          <button type="button" class="go" (click)="openMeeting()">
            View meet and greet<ion-icon name="zv-arrow-ios-forward" aria-hidden="true" />
          </button>
        }
      </div>
    }
  `,
  styleUrl: './message-card.scss',
})
export class MeetingCardComponent extends MessageCard implements OnInit {
  private readonly meetAndGreetService = inject(MeetAndGreetService);
  private readonly navController = inject(NavController);

  private readonly meetAndGreet = signal<MeetAndGreet | undefined>(undefined);
  protected readonly meeting = computed(() => {
    const meeting = this.meetAndGreet();
    const time = meeting?.scheduledAt ? onDevice(meeting.scheduledAt) : undefined;
    return {
      firstName: meeting?.conversation.otherUser?.firstName ?? '',
      date: time ? dateText(time, 'meetAndGreet') : '',
      time: time ? dateText(time, 'time') : '',
    };
  });
  protected readonly outcome = computed(() => {
    const outcome = outcomes[kindOf(this.message())];
    if (!outcome) return undefined;
    if (this.isMine()) return `You have ${outcome} the meet and greet.`;
    if (outcome === 'cancelled') return this.message().message;
    return `${this.meeting().firstName} has ${outcome} the meet and greet.`;
  });
  protected readonly isOpen = computed(() => {
    const meeting = this.state.two()?.meetAndGreet;
    const isThis = String(this.data().meet_and_greet_id) === meeting?.id;
    return isThis && meeting?.status === 'pending' && !this.state.isBlocked();
  });

  async ngOnInit(): Promise<void> {
    const { meet_and_greet_id: id } = this.data();
    if (!id) return;
    const ask = () => this.meetAndGreetService.getMeetAndGreet(String(id));
    this.meetAndGreet.set(await this.fetch(ask, 'Unable to meet and greet details, please try again'));
  }

  protected openMeeting(): void {
    const { meetAndGreet, otherUser } = this.state.two() ?? {};
    if (!meetAndGreet) return;
    if (this.isMine()) void this.navController.navigateForward(`/meet-and-greet/view/${meetAndGreet.id}`);
    else if (meetAndGreet.requestor?.id === otherUser?.id && meetAndGreet.status === 'pending') {
      void this.navController.navigateForward(`/meet-and-greet/invite/${meetAndGreet.id}`);
    }
  }
}
