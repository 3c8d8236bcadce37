import { Component, inject } from '@angular/core';
import { reasonIn } from '@core/api';
import { ConversationsService } from '@domains/chat/conversations.service';
import { UtilityService } from '@core/overlays/utility.service';
import { IonChip } from '@ionic/angular/ion-chip';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { VideoChatDirective } from '@shared/video-chat/video-chat.directive';
import { injectHelp, MeetingPage } from '../meeting';
import { MeetingFactsComponent } from '../meeting-facts.component';
import { MeetingFrameComponent } from '../meeting-frame.component';

/** A meeting that was arranged: when, where, and how to call it off. */
@Component({
  selector: 'app-view-meet-and-greet',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonChip,
    IonIcon,
    MeetingFactsComponent,
    MeetingFrameComponent,
    NotLoadedComponent,
    VideoChatDirective,
  ],
  template: `
    <app-meeting-frame
      title="Summary"
      [heading]="'Meet and greet with ' + other()?.truncatedName"
      [person]="other()"
      [isLoading]="isLoading()"
    >
      @if (meeting(); as meeting) {
        @switch (meeting.status) {
          @case ('pending') {
            <ion-chip color="cream-100">Pending</ion-chip>
          }
          @case ('accepted') {
            <ion-chip color="green-50"><ion-icon name="zv-checkmark" aria-hidden="true" />Confirmed</ion-chip>
          }
        }
        <app-meeting-facts [meeting]="meeting" [showsKind]="meeting.status === 'pending'" />
        @if (meeting.status === 'accepted') {
          @if (meeting.meetingType === 'virtual') {
            <zelvo-button appVideoChat expand="block" icon="zv-video-line" [conversationId]="meeting.conversation.id"
              >Join video call</zelvo-button
            >
          } @else if (meeting.meetingType === 'phone_call') {
            <zelvo-button expand="block" icon="zv-phone-line" (onClick)="call()">Start phone call</zelvo-button>
          }
        }
        <section>
          <zelvo-heading heading="h3">Prepare for your meet and greet</zelvo-heading>
          <p>View our FAQs and get tips on meet and greets.</p>
          <zelvo-button category="outline" expand="block" icon="zv-external-link" iconSlot="end" (onClick)="openHelp()"
            >View FAQs</zelvo-button
          >
        </section>
        <section>
          <zelvo-heading heading="h3">Want to cancel the meet and greet?</zelvo-heading>
          <p>
            We understand things change. {{ other()?.firstName }} will get an email and an automated message in your
            chat.
          </p>
          <zelvo-button category="outline" expand="block" (onClick)="confirmCancel()"
            >Cancel meet and greet</zelvo-button
          >
        </section>
      } @else if (record.hasFailed()) {
        <app-not-loaded what="The meet and greet" [refresh]="load" />
      }
    </app-meeting-frame>
  `,
  styles: `
    ion-chip {
      margin: 0;
    }
    section {
      margin-top: 2rem;
    }
  `,
})
export class ViewMeetAndGreetComponent extends MeetingPage {
  private readonly conversations = inject(ConversationsService);
  private readonly utility = inject(UtilityService);
  protected readonly openHelp = injectHelp();

  protected async confirmCancel(): Promise<void> {
    await this.overlays.alert({
      header: 'Cancel meet and greet',
      message: `Are you sure you want to cancel the meet and greet with ${this.other()?.firstName}?`,
      buttons: [
        { text: 'No', role: 'cancel' },
        { text: 'Yes', handler: () => void this.answer('cancel') },
      ],
    });
  }

  protected async call(): Promise<void> {
    try {
      const ask = () => this.conversations.getRecipientNumber(this.meeting()!.conversation.id);
      const { phoneCall } = await this.overlays.busy('Loading...', ask);
      await this.utility.openExternalLink(`tel:${phoneCall.recipientNumber}`);
    } catch (failure) {
      const text = reasonIn(failure) ?? 'Unable to fetch recipient details, please try again';
      await this.overlays.tellFailure(failure, text);
    }
  }
}
