import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { GraphQlErrorCode, hasGraphQlErrorCode } from '@core/api';
import type { ChatChannel, ChatMessage } from '@domains/chat/chat-client';
import { CustomChannelTypeEnum } from '@domains/chat/chat.service';
import { dateText, onDevice } from '@core/dates';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { jobViewPath } from '@domains/jobs/job-view-path';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { type MeetAndGreet, MeetAndGreetService } from '@domains/meet-and-greets/meet-and-greet.service';
import { UtilityService } from '@core/overlays/utility.service';
import { SchedulingService } from '@domains/scheduling/scheduling.service';
import type { ScheduledEvent } from '@domains/scheduling/planned-session';
import { AuthService } from '@core/session';
import { parseUrl } from '@core/util/parse-url';
import { NavController } from '@ionic/angular/nav-controller';
import { SessionSummaryComponent } from '@components/scheduling/session-summary.component';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { IonIcon } from '@shared/icons/icon.component';
import { VideoChatDirective } from '@shared/video-chat/video-chat.directive';
import { ConversationState } from '../conversation-state.service';
import { type AnyConversation, betweenTwo, isBlocked, isContactProtected } from './conversation-facts';
import { dataOf, MessageParserPipe, ViewerPipe } from './message-parser.pipe';
import { MessageTimeComponent } from './message-time.component';
import { IsSystemNudgePipe, nudges } from './nudges';
import { SharedJobComponent } from './shared-job.component';
import { SystemNudgeComponent } from './system-nudge.component';

const meetingOutcomes: Record<string, string> = {
  meet_and_greet_accepted: 'accepted',
  meet_and_greet_declined: 'declined',
  meet_and_greet_cancelled: 'cancelled',
};

const maskingFlag = 'block_phone_number_sharing_pre_agreement';

/** One message of a conversation, of whatever kind. */
@Component({
  selector: 'app-chat-bubble',
  imports: [
    ButtonComponent,
    IonIcon,
    IsSystemNudgePipe,
    MessageTimeComponent,
    SessionSummaryComponent,
    SharedJobComponent,
    SystemNudgeComponent,
    UserAvatarGqlComponent,
    VideoChatDirective,
    ViewFormattedEditorTextComponent,
  ],
  templateUrl: './chat-bubble.component.html',
  styleUrl: './chat-bubble.component.scss',
})
export class ChatBubbleComponent implements OnInit {
  private readonly auth = inject(AuthService);
  private readonly jobsService = inject(JobsService);
  private readonly meetAndGreetService = inject(MeetAndGreetService);
  private readonly schedulingService = inject(SchedulingService);
  private readonly featureFlagFacade = inject(FeatureFlagFacade);
  private readonly state = inject(ConversationState);
  private readonly utility = inject(UtilityService);
  private readonly navController = inject(NavController);

  readonly message = input.required<ChatMessage>();
  readonly channel = input.required<ChatChannel>();
  readonly conversation = input<AnyConversation>();
  /** A card's button is the one thing to do only while nothing was written after it. */
  readonly isLast = input(false);
  /** In a group, who wrote the message above. */
  readonly previousMessageSender = input<string>();

  private readonly currentUserUId = this.auth.getUser()?.custom.user_uid;
  private readonly parser = new MessageParserPipe();
  private readonly viewer = new ViewerPipe();

  protected readonly parsed = computed(() =>
    this.parser.transform(this.message(), this.channel(), this.currentUserUId),
  );
  protected readonly two = computed(() => betweenTwo(this.conversation()));
  protected readonly isBlocked = computed(() => isBlocked(this.two()));
  protected readonly isShown = computed(() => {
    const isForClients = this.message().customType === 'SENDBIRD:PRIVATE_JOB_24_HR_NO_REPLY';
    if (isForClients && !this.auth.userIs('consumer')) return false;
    return this.viewer.transform(this.parsed(), this.conversation());
  });

  /** Others of a group are named where they begin to speak. */
  protected readonly speaker = computed(() => {
    const { sender, messageType } = this.message();
    const isNamed =
      this.channel().customType === CustomChannelTypeEnum.GroupChat &&
      !this.parsed().isMine &&
      messageType !== 'admin' &&
      sender?.userId !== this.previousMessageSender();
    if (!isNamed || !sender) return undefined;
    const conversation = this.conversation();
    const names = conversation && 'displayNames' in conversation ? conversation.displayNames : {};
    return { name: names[sender.userId] || sender.nickname, picture: sender.profileUrl };
  });

  private readonly isMaskingOn = signal(false);
  protected readonly text = computed(() => {
    const isMasked = this.isMaskingOn() && isContactProtected(this.two());
    return isMasked ? this.parsed().maskedMessageContent : this.message().message;
  });

  /** What the bubble says: what was typed, or what became of a meeting. */
  protected readonly words = computed(() => {
    const { customType, message } = this.message();
    const outcome = meetingOutcomes[customType];
    if (!outcome) return this.text();
    if (this.parsed().isMine) return `You have ${outcome} the meet and greet.`;
    return outcome === 'cancelled' ? message : `${this.meeting().firstName} has ${outcome} the meet and greet.`;
  });

  protected readonly job = signal<PostedJob | null>(null);
  protected readonly jobTitle = computed(() => {
    const job = this.job();
    return job && this.jobsService.generateTitle(job);
  });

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
  protected readonly isMeetingOpen = computed(() => {
    const meeting = this.two()?.meetAndGreet;
    const isThis = String(this.parsed().data.meet_and_greet_id) === meeting?.id;
    return isThis && meeting?.status === 'pending' && !this.isBlocked();
  });

  /** Null when the session is gone; nothing while nobody knows. */
  private readonly scheduledEvent = signal<ScheduledEvent | null | undefined>(undefined);
  protected readonly scheduling = computed(() => {
    const event = this.scheduledEvent();
    if (!event) return event;
    const roles = this.schedulingService.getAttendeesAndScheduleByMe(event);
    const otherId = roles.participantAttendee?.user.id;
    return { ...roles, event, detail: this.schedulingService.parseRecurrenceDetail(event, otherId) };
  });

  ngOnInit(): void {
    if (Object.hasOwn(nudges, this.message().customType)) return; // they load what they show
    const { posted_job_id, meet_and_greet_id, derived_unique_id } = dataOf(this.message());
    if (posted_job_id) void this.loadJob(posted_job_id);
    if (meet_and_greet_id) void this.loadMeeting(String(meet_and_greet_id));
    if (this.message().customType === 'scheduled_event_invited') void this.loadSession(derived_unique_id ?? '');
    void this.featureFlagFacade
      .isFeatureEnabled([maskingFlag])
      .then(flags => this.isMaskingOn.set(!!flags[maskingFlag]));
  }

  protected openJob(): void {
    const job = this.job();
    if (!job || this.isBlocked()) return;
    void this.navController.navigateForward(jobViewPath(job));
  }

  protected openMeeting(): void {
    const { meetAndGreet, otherUser } = this.two() ?? {};
    if (!meetAndGreet) return;
    if (this.parsed().isMine) void this.navController.navigateForward(`/meet-and-greet/view/${meetAndGreet.id}`);
    else if (meetAndGreet.requestor?.id === otherUser?.id && meetAndGreet.status === 'pending') {
      void this.navController.navigateForward(`/meet-and-greet/invite/${meetAndGreet.id}`);
    }
  }

  protected openSession(derivedUniqueId: string): void {
    void this.navController.navigateForward(`/plan-session/plan-session-detail/${derivedUniqueId}`);
  }

  /** Anybody in the chat can send such a link: only pages of the web are opened. */
  protected openLink(): void {
    const url = this.parsed().data.meta?.link_url ?? '';
    if (['http:', 'https:'].includes(parseUrl(url)?.protocol ?? '')) void this.utility.openExternalLink(url);
  }

  private async loadJob(id: string | number): Promise<void> {
    try {
      this.job.set(await this.jobsService.getPostedJobDetailsById(id));
    } catch (failure) {
      await this.state.tellOnce(failure, 'Unable to fetch job, please try again');
    }
  }

  private async loadMeeting(id: string): Promise<void> {
    try {
      this.meetAndGreet.set(await this.meetAndGreetService.getMeetAndGreet(id));
    } catch (failure) {
      await this.state.tellOnce(failure, 'Unable to meet and greet details, please try again');
    }
  }

  private async loadSession(derivedUniqueId: string): Promise<void> {
    try {
      this.scheduledEvent.set(await this.schedulingService.getScheduleEventDetail(derivedUniqueId));
    } catch (failure) {
      if (hasGraphQlErrorCode(failure, GraphQlErrorCode.CALENDAR_SESSION_RECORD_NOT_FOUND)) {
        this.scheduledEvent.set(null);
      } else await this.state.tellOnce(failure);
    }
  }
}
