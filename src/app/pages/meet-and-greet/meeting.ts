import { computed, Directive, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { reasonIn } from '@core/api';
import { dateText, onDevice } from '@core/dates';
import { ShownRecord } from '@core/lists/shown-record';
import { type MeetAndGreet, MeetAndGreetService } from '@domains/meet-and-greets/meet-and-greet.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { injectOwnPage } from '@core/routes/own-page';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { SingleFlight } from '@core/util/single-flight';
import { AppConfig } from '@core/config/app-config';
import { NavController } from '@ionic/angular/nav-controller';

const outcomes = { accept: 'accepted', decline: 'declined', cancel: 'cancelled' } as const;

/** The help centre's article for the kind of person who is signed in. */
export function injectHelp(): () => void {
  const utility = inject(UtilityService);
  const article = inject(AuthService).userIs('carer')
    ? 'why-should-i-offer-a-meet-and-greet-with-a-client'
    : 'why-should-i-have-a-meet-and-greet-with-a-support-worker';
  return () => void utility.openExternalLink(`${AppConfig.links.website}/help_centre/${article}/`);
}

/** What the pages share that show one meeting: its record, and the answers to it. */
@Directive()
export abstract class MeetingPage {
  private readonly meetAndGreetService = inject(MeetAndGreetService);
  private readonly analytics = inject(AnalyticsService);
  protected readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly id = inject(ActivatedRoute).snapshot.params['id'] as string;
  private readonly answering = new SingleFlight();
  private readonly ownPage = injectOwnPage();

  protected readonly isWorker = inject(AuthService).userIs('carer');
  protected readonly record = new ShownRecord(() => this.meetAndGreetService.getMeetAndGreet(this.id), {
    // Nothing but its end can change a meeting.
    agreedTo: ({ status }) => (status === 'pending' ? status : undefined),
    changedTitle: 'This meet and greet was cancelled',
  });
  protected readonly meeting = this.record.value;
  protected readonly isLoading = signal(true);
  protected readonly other = computed(() => this.meeting()?.conversation.otherUser);

  /** Another person may have answered since the page was last seen. */
  ionViewWillEnter(): void {
    void this.load();
  }

  protected readonly load = async (): Promise<void> => {
    this.isLoading.set(true);
    await this.record.load();
    this.isLoading.set(false);
  };

  protected answer(response: keyof typeof outcomes): Promise<void> {
    return this.answering.run(async () => {
      const send = () => this.meetAndGreetService.updateMeetAndGreetStatus({ id: this.id, response });
      const isGiven = (standing?: MeetAndGreet) =>
        response === 'accept'
          ? standing?.status === outcomes.accept
          : standing?.status === outcomes.decline || standing?.status === outcomes.cancel;
      const how = response === 'accept' ? 'agree' : 'answer';
      try {
        const isDone = await this.overlays.busy('Loading...', () => this.record[how](send, isGiven));
        if (isDone) {
          this.analytics.clicked({ object_type: 'Button', object_target: `Meet and greet ${outcomes[response]}` });
        }
      } catch (failure) {
        return this.overlays.tellFailure(failure, reasonIn(failure) ?? actionFailed);
      }
      if (!this.ownPage.isOnTop()) return;
      const channelUrl = this.meeting()?.conversation.sendbirdChannelDetail?.channelUrl;
      await this.navController.navigateBack(channelUrl ? `/conversation/${channelUrl}` : 'conversations');
    });
  }
}

/** The day and the time of a meeting, on the phone's clock. */
export function timesOf(meeting?: MeetAndGreet): { day: string; time: string } | undefined {
  if (!meeting?.scheduledAt) return undefined;
  const start = onDevice(meeting.scheduledAt);
  return { day: dateText(start, 'meetAndGreet'), time: dateText(start, 'time') };
}
