/*
 * Takes what a person writes in one conversation, sends it, and offers suggested replies and an
 * action sheet beside the box. The form control is the source: its changes feed the trimmed text,
 * the store of unsent texts and the typing sign. A send works on a copy taken when it starts, so
 * the box stays usable meanwhile and loses only what was sent. Channel, conversation and the
 * visibility of suggestions live in ConversationState, whose `loaded` and `privacyNudge` streams
 * decide when suggestions appear.
 */
import { Component, computed, ElementRef, inject, output, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { CreateAgreementService } from '@domains/agreements/create-agreement.service';
import { describeFailure } from '@core/api';
import { ChatError, type ChatMessage } from '@domains/chat/chat-client';
import { ChatDialogsService } from '@domains/chat/chat-dialogs.service';
import { ChatService } from '@domains/chat/chat.service';
import { ConversationsService, type CannedReply } from '@domains/chat/conversations.service';
import { JobSharing } from '@domains/jobs/job-sharing.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import { ServicesProvider } from '@core/rest/services-provider';
import { InvitedInEnum } from '@domains/scheduling/invited-in';
import { SchedulingDialogsService } from '@domains/scheduling/scheduling-dialogs.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { toTitleCase } from '@core/util/title-case';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { distinctUntilChanged, map, of, startWith, switchMap, throttleTime } from 'rxjs';
import { ToggleBlockUserDirective } from '../block/block.directives';
import { ConversationState } from '../conversation-state.service';
import { ChannelUnfreezeDirective } from '../group/channel-unfreeze.directive';
import { endWithName, hasAcceptedAgreement } from '../messages/conversation-facts';
import { dataOf } from '@domains/chat/message-data';
import { isEmailSharingDetected, isPhoneNumberSharingDetected } from './contact-details';
import { UnsentTexts } from './unsent-texts.service';

/** From here on the chat service understood the message, and doesn't take it. */
const refusals = 900_000;
/** It took offence at the wording. */
const sensitiveLanguage = 900060;

/**
 * Half of the ten seconds after which the chat takes a person for done, so a sign that comes a
 * little late doesn't interrupt the display.
 */
const typingSignMs = 5000;

/** Keep people from handing out their numbers before they have agreed on work. */
const privacyReplies: CannedReply[] = ["Let's use Zelvo in-app phone", "Let's arrange a Zelvo video call"].map(
  text => ({
    id: '',
    key: '',
    linkText: text,
    messageText: text,
    options: null,
  }),
);

/** Where people write, or read why they can't. */
@Component({
  selector: 'app-conversation-composer',
  imports: [
    ButtonComponent,
    ChannelUnfreezeDirective,
    IonSpinner,
    IonTextarea,
    ReactiveFormsModule,
    ToggleBlockUserDirective,
  ],
  templateUrl: './conversation-composer.component.html',
  styleUrl: './conversation-composer.component.scss',
})
export class ConversationComposerComponent {
  protected readonly endWithName = endWithName;
  private readonly chatService = inject(ChatService);
  private readonly conversationsService = inject(ConversationsService);
  private readonly createAgreementService = inject(CreateAgreementService);
  private readonly jobSharing = inject(JobSharing);
  private readonly schedulingDialogs = inject(SchedulingDialogsService);
  private readonly servicesProvider = inject(ServicesProvider);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  private readonly dialogs = inject(ChatDialogsService);
  private readonly navController = inject(NavController);
  private readonly isWorker = inject(AuthService).userIs('carer');
  protected readonly state = inject(ConversationState);

  /** Such as one that is still on its way; the same comes again once the chat has taken it. */
  readonly messageSent = output<ChatMessage>();
  /** Its text is still in the box. */
  readonly messageRefused = output();

  /**
   * Read once from the address, so drafts can be found before the channel itself has loaded.
   */
  private readonly channelUrl = inject(ActivatedRoute).snapshot.params['id'] as string;
  /**
   * `injectOf` calls `inject`, so it has to run here, while the component is being built, and
   * after `channelUrl` has its value.
   */
  private readonly unsent = inject(UnsentTexts).injectOf(this.channelUrl);
  protected readonly messageText = new FormControl('', { nonNullable: true });
  /** Blanks alone are none. */
  protected readonly text = toSignal(this.messageText.valueChanges.pipe(map(text => text.trim())), {
    initialValue: this.messageText.value,
  });
  /**
   * The lock of the composer: `postMessage` returns while it is true. `insertQuestions` sets it
   * too, so no text goes out while the questions are on their way.
   */
  protected readonly sending = signal(false);
  protected readonly cannedReplies = signal<CannedReply[]>([]);
  private readonly textBox = viewChild<IonTextarea, ElementRef<HTMLIonTextareaElement>>(IonTextarea, {
    read: ElementRef,
  });
  /** The suggestion from which the text in the box was made. */
  private lastSentReply?: CannedReply;

  /**
   * Worked out anew when the replies or the other person's name change. With the name Ana, "Hi
   * ClientName" gets the label "Suggested reply, Hi Ana"; before the conversation has loaded the
   * name is left out.
   */
  protected readonly suggestions = computed(() => {
    const firstName = this.state.two()?.otherUser?.firstName ?? '';
    return this.cannedReplies().map(reply => ({
      reply,
      label: `Suggested reply, ${reply.messageText.replace('ClientName', firstName)}`,
    }));
  });

  constructor() {
    // What stands here from the last visit was typed as well: the app doesn't start anew over it.
    this.messageText.markAsDirty();
    // Set before the subscriptions further down, so a restored text neither sends a typing sign
    // nor counts as a new message begun. `text` listens already and takes the value over.
    this.messageText.setValue(this.unsent.read());
    this.state.loaded.pipe(takeUntilDestroyed()).subscribe(() => void this.setCannedReplies());
    this.state.privacyNudge.pipe(takeUntilDestroyed()).subscribe(() => this.injectPhoneSharingProtectionQuickReplies());
    this.setChannelTypingIndicator();
    // Also after the page has gone: what was on its way then is sent, or was refused.
    this.messageText.valueChanges.subscribe(text => {
      // Each change goes to the store, blanks included. Once the box holds nothing but blanks, the
      // tie to a suggestion is cut as well, so a text typed afterwards isn't reported as that
      // suggestion.
      this.unsent.keep(text);
      if (text.trim()) return;
      this.lastSentReply = undefined;
      this.chatService.beginMessage(this.channelUrl);
    });
    if (this.isWorker) void this.loadCannedReplies();
  }

  async focus(): Promise<void> {
    await this.textBox()?.nativeElement.setFocus();
  }

  /** Who leaves the chat no longer writes there, whatever stands in the box. */
  leave(): void {
    // With an empty box there is no typing sign left to end.
    if (this.text()) this.setTyping(false);
  }

  /**
   * Sends the trimmed text, then takes it out of the box. Nothing happens for blanks, before the
   * channel has loaded, or during another sending. On failure the box keeps its text, the draft is
   * stored again, and the person is told.
   */
  protected async postMessage(): Promise<void> {
    const channel = this.state.channel();
    // The untrimmed text is kept beside the trimmed one, because the box is compared with it after
    // the sending.
    const written = this.messageText.value;
    const text = written.trim();
    // Copied now: if the person empties the box during the sending, the subscription in the
    // constructor clears `lastSentReply`, and the reply would be lost for the question about
    // reasons.
    const reply = this.lastSentReply;
    if (!text || !channel || this.sending()) return;
    const [phone, email] = [isPhoneNumberSharingDetected(text), isEmailSharingDetected(text)];
    // A number sent before an accepted agreement gives contains_phone_number and
    // can_mask_phone_number both true; after the agreement only the first stays true.
    const marks = {
      contains_phone_number: phone,
      contains_email: email,
      can_mask_phone_number: phone && !hasAcceptedAgreement(this.state.two()),
    };
    // Set before the first await, so a second press finds the lock closed.
    this.sending.set(true);
    void this.focus(); // the button that was pressed goes
    // The text is on its way, so the next visit shouldn't find it as a draft. The catch block
    // stores it again if the sending fails.
    this.unsent.keep('');
    try {
      const show = (pending: ChatMessage) => this.messageSent.emit(pending);
      const message = await this.chatService.sendTextMessage(channel, text, marks, show);
      this.messageSent.emit(message);
      this.analytics.track('Message Sent', { audience: channel.customType, contains_phone_number: phone });
      this.lastSentReply = undefined;
      // What was typed during the sending stays.
      const { value } = this.messageText;
      // If "Hello" was sent and the box now says "Hello see you", "see you" stays. If the
      // beginning was changed meanwhile, the whole box stays as it is.
      this.messageText.setValue(value.startsWith(written) ? value.slice(written.length).trimStart() : value);
      // Ends the empty state of a group at once, without waiting for the channel to report a last
      // message.
      this.state.hasWritten.set(true);
      // A message may be what opens the meet and greet, so the actions are asked for again until
      // it is allowed.
      if (!this.state.two()?.allowedActions.meetAndGreet.isAllowed) void this.state.refreshConversationAllowedActions();
      // Not awaited, so the composer is free again while the person is still choosing a reason.
      void this.showQuickReplyReasonsPopup(reply);
    } catch (failure) {
      // Stores the box as it is now, with what was added during the sending. It works after the
      // page has gone too, unless a newer box of the same chat has stored something else.
      this.unsent.keep(this.messageText.value);
      this.messageRefused.emit();
      // 900060 also lies above `refusals`, so it is tested first. Here the wording has to change,
      // and loading the chat again would be of no use.
      if (failure instanceof ChatError && failure.code === sensitiveLanguage) {
        await this.overlays.alert(notice('Remove sensitive language', 'Your message contains sensitive language.'));
      } else {
        // The chat's own words are passed on for its errors; for other failures the choice of
        // words is left to `tellFailure`.
        await this.overlays.tellFailure(failure, failure instanceof ChatError ? failure.message : undefined);
        // Somebody was blocked meanwhile, or the group was closed.
        if (failure instanceof ChatError && failure.code >= refusals) void this.state.setConversation();
      }
    } finally {
      // Comes after the awaited alert, so the lock also holds while the failure is being told.
      this.sending.set(false);
    }
  }

  /**
   * Puts a suggestion into the box for the person to edit or send; it doesn't send by itself. The
   * order counts: `setValue` runs the subscription that stores drafts, so the draft can be cleared
   * only after it.
   */
  protected insertReplies(reply: CannedReply): void {
    this.state.showCannedReplies.set(false);
    this.lastSentReply = reply;
    const firstName = toTitleCase(this.state.two()?.otherUser?.firstName ?? '');
    // `replace` with a string changes the first occurrence only, so a reply can carry the
    // placeholder once. "Hi ClientName" becomes "Hi Ana".
    this.messageText.setValue(reply.messageText.replace('ClientName', firstName));
    this.unsent.keep(''); // nobody has written it, and the next visit suggests it again
    void this.focus();
  }

  protected async openMessageActionSheet(): Promise<void> {
    const { state } = this;
    const conversation = state.two();
    if (!conversation) return;
    const isFree = !state.isBlocked();
    // Which entries are shown is decided once, when the sheet opens; a change in the conversation
    // shows with the next opening.
    const entries = [
      {
        text: 'Plan session',
        isShown: conversation.hasAgreement && isFree && !conversation.status.showCircumventionBanner,
        handler: () => void this.planASession(),
      },
      {
        text: 'Ask COVID-19 screening questions',
        isShown: !!conversation.agreement?.isAccepted && !state.attachJobDescriptionMode() && isFree,
        handler: () => void this.insertQuestions(),
      },
      {
        text: 'Attach job description',
        isShown: state.isConsumer && !conversation.status.userHasBlocked,
        handler: () => this.attachJobDescription(),
      },
      {
        text: 'Book a meet and greet',
        isShown: isFree && conversation.allowedActions.meetAndGreet.isAllowed,
        handler: () => void this.navController.navigateForward(`/meet-and-greet/learn-more/${conversation.id}`),
      },
      {
        text: 'Create agreement',
        isShown: this.createAgreementService.canCreateAgreement(conversation),
        handler: () => void this.createAgreementService.create(conversation),
      },
    ];
    // The sheet gets text and handler alone, without `isShown`. Cancel is added after the filter,
    // so it is there even when no entry applies.
    await this.overlays.actionSheet({
      header: 'What would you like to do?',
      buttons: [
        ...entries.filter(({ isShown }) => isShown).map(({ text, handler }) => ({ text, handler })),
        { text: 'Cancel', role: 'cancel' },
      ],
    });
  }

  /** The chat takes a person for done when no further sign comes for ten seconds. */
  private setChannelTypingIndicator(): void {
    const texts = this.messageText.valueChanges;
    // While there is text, a sign goes out at once and then with the first change after five
    // seconds: changes at 0, 2 and 6 seconds give signs at 0 and 6. `startWith` is needed because
    // the inner subscription doesn't get the change that opened it. The emitted value isn't used,
    // as the subscriber reads `text`. When the box becomes blank, `switchMap` drops the throttled
    // stream and a single end sign follows.
    texts
      .pipe(
        map(text => !!text.trim()),
        distinctUntilChanged(),
        switchMap(isTyping => (isTyping ? texts.pipe(startWith(''), throttleTime(typingSignMs)) : of(''))),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.setTyping(!!this.text()));
  }

  private setTyping(isTyping: boolean): void {
    const channel = this.state.channel();
    if (channel) this.chatService.setTyping(channel, isTyping).catch(() => {}); // the next key tries again
  }

  /** They stand while a shared job is the last message and the worker has not begun to write. */
  private async setCannedReplies(): Promise<void> {
    // The message is remembered at the start, so that it can be compared with the channel's last
    // message after the job has been fetched.
    const { lastMessage } = this.state.channel() ?? {};
    const jobId = lastMessage?.customType === 'job' ? dataOf(lastMessage).posted_job_id : undefined;
    // A function and not a value, because it is asked twice. If message 7 carried the job and
    // message 8 arrives during the request, the second answer is no.
    const isWanted = () =>
      !this.text() &&
      !this.state.isBlocked() &&
      this.state.channel()?.lastMessage?.messageId === lastMessage?.messageId;
    // Hidden first, so suggestions of an earlier message don't outlive it when one of the
    // conditions below fails.
    this.state.showCannedReplies.set(false);
    if (!this.isWorker || !this.state.isOneToOne() || !jobId || !isWanted()) return;
    // Also needed later: `showQuickReplyReasonsPopup` takes the job's id from here.
    this.state.lastSharedJob.set(await this.state.getJobDetails(jobId));
    if (isWanted()) this.state.showCannedReplies.set(true);
  }

  /**
   * A failure is logged and not shown, since writing works without suggestions.
   */
  private async loadCannedReplies(): Promise<void> {
    try {
      this.cannedReplies.set(await this.conversationsService.getCannedReplies());
    } catch (failure) {
      console.error('The suggested replies could not be loaded:', describeFailure(failure));
    }
  }

  /**
   * Replaces the list instead of adding to it, and shows it without asking for a shared job as
   * `setCannedReplies` does.
   */
  private injectPhoneSharingProtectionQuickReplies(): void {
    this.cannedReplies.set(privacyReplies);
    this.state.showCannedReplies.set(true);
  }

  /**
   * Reports which suggestion answered a job. A reply with options opens a dialog for the reason;
   * one without is posted straight away. A text that wasn't made from a suggestion ends at the
   * first check.
   */
  private async showQuickReplyReasonsPopup(reply?: CannedReply): Promise<void> {
    const [conversationId, jobId] = [this.state.two()?.id, this.state.lastSharedJob()?.id];
    if (!reply?.id || !conversationId || !jobId) return;
    if (reply.options?.length) {
      const job = { reasons: reply.options, jobId, quickReplyId: reply.id, conversationId };
      return this.dialogs.askWhyTurnedDown(job);
    }
    try {
      const input = { conversationId, postedJobId: jobId, quickReplyId: reply.id };
      await this.conversationsService.postReasonForCannedReply(input);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  private async planASession(): Promise<void> {
    await this.schedulingDialogs.plan(InvitedInEnum.InChat, this.state.two()?.otherUser?.id);
  }

  /**
   * The channel is set by then: the sheet opens only with a conversation, and the state sets the
   * channel before it. The query parameter is what ConversationState reads as its attach mode,
   * which brings up the conversation starter.
   */
  private attachJobDescription(): void {
    const { url } = this.state.channel()!;
    this.jobSharing.begin(url, false);
    const queryParams = { attachJobDescriptionMode: true };
    void this.navController.navigateForward(`/conversation/${url}`, { queryParams });
  }

  /**
   * Sends the screening questions as a link message of their own. The box isn't touched, so a
   * half-written text stays.
   */
  private async insertQuestions(): Promise<void> {
    const channel = this.state.channel()!;
    this.sending.set(true);
    try {
      const { template, link_text, link_url } = (await this.servicesProvider.userMessageTemplate()).data.attributes;
      this.messageSent.emit(await this.chatService.sendSingleLinkMessage(channel, template, link_text, link_url));
    } catch (failure) {
      await this.overlays.tellFailure(failure, 'Error sending message. Please try again');
    } finally {
      this.sending.set(false);
    }
  }
}
