import { Component, computed, inject } from '@angular/core';
import { ChatDialogsService } from '@domains/chat/chat-dialogs.service';
import { ConversationsService } from '@domains/chat/conversations.service';
import { dateText, onDevice } from '@core/dates';
import { MeetAndGreetService } from '@domains/meet-and-greets/meet-and-greet.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { IonIcon } from '@shared/icons/icon.component';
import { TitleCasePipe } from '@shared/words/title-case.pipe';
import { ConversationState } from '../conversation-state.service';

/** What leads the two towards arranging support here, between a conversation's header and its messages. */
@Component({
  selector: 'app-conversation-banners',
  imports: [BannerComponent, ButtonComponent, IonIcon, TitleCasePipe],
  templateUrl: './conversation-banners.component.html',
  styleUrl: './conversation-banners.component.scss',
})
export class ConversationBannersComponent {
  private readonly meetAndGreetService = inject(MeetAndGreetService);
  private readonly conversationsService = inject(ConversationsService);
  private readonly overlays = inject(OverlaysService);
  private readonly dialogs = inject(ChatDialogsService);
  private readonly navController = inject(NavController);
  protected readonly state = inject(ConversationState);

  private readonly hideSendSupportDescriptionBanner = this.state.hideSendSupportDescriptionBanner;

  private readonly isWarned = computed(() => !!this.state.two()?.status.showCircumventionBanner);
  protected readonly isMeetingOffered = computed(
    () =>
      this.state.showMeetAndGreet() &&
      !this.state.two()?.allowedActions.meetAndGreet.bannerDismissed24HoursAgo &&
      !this.isWarned() &&
      !this.state.isBlocked() &&
      this.state.shareJobBannerCheck(),
  );
  protected readonly isWarningShown = computed(() => this.isWarned() && !this.state.showConversationStarter());
  protected readonly flexOffer = computed(() =>
    this.state.isConsumer ? this.state.two()?.offeredFlexMatch : undefined,
  );

  /** A job was posted after the last word here. */
  private readonly isSendSupportDescriptionBannerVisible = computed(() => {
    const { lastMessage } = this.state.channel() ?? {};
    const [job] = this.state.jobs();
    return (
      !this.hideSendSupportDescriptionBanner() &&
      this.state.isOneToOne() &&
      !!lastMessage &&
      !this.state.attachJobDescriptionMode() &&
      this.state.isConsumer &&
      this.state.two()?.hasAgreement === false &&
      !!job?.timestamps?.createdAt &&
      !this.state.isStarterWanted() &&
      lastMessage.createdAt < Date.parse(job.timestamps.createdAt)
    );
  });
  protected readonly isDescriptionWanted = computed(
    () =>
      this.isSendSupportDescriptionBannerVisible() &&
      !this.state.two()?.allowedActions.meetAndGreet.isAllowed &&
      !this.isWarned() &&
      !this.state.showMeetAndGreet(),
  );

  protected readonly isMeetingComing = computed(
    () =>
      this.state.two()?.meetAndGreet?.status === 'accepted' &&
      !this.state.isBlocked() &&
      this.state.shareJobBannerCheck(),
  );
  protected readonly meeting = computed(() => {
    const meeting = this.state.meetAndGreet();
    const time = meeting?.scheduledAt ? onDevice(meeting.scheduledAt) : undefined;
    return {
      firstName: meeting?.conversation.otherUser?.firstName ?? '',
      time: time ? `${dateText(time, 'meetAndGreet')} ${dateText(time, 'time')}` : '',
    };
  });

  protected readonly isSharingSuggested = computed(() => {
    const { length } = this.state.matches();
    return (
      !!this.state.two()?.status.showShareYourJobBanner &&
      !this.state.recommendedWorkersDismissed() &&
      length >= 1 &&
      length <= 4 &&
      !this.state.attachJobDescriptionMode() &&
      !this.state.showMeetAndGreet() &&
      !this.isSendSupportDescriptionBannerVisible() &&
      !this.isMeetingComing() &&
      this.state.shareJobBannerCheck()
    );
  });

  protected showMeetAndGreetLearnMore(): void {
    void this.navController.navigateForward(`/meet-and-greet/learn-more/${this.state.two()!.id}`);
  }

  protected async dismissMeetAndGreetBanner(banner: BannerComponent): Promise<void> {
    try {
      await this.meetAndGreetService.dismissMeetAndGreet(this.state.two()!.id);
      const { allowedActions } = this.state.two()!;
      const meetAndGreet = { ...allowedActions.meetAndGreet, bannerDismissed24HoursAgo: true };
      this.state.change({ allowedActions: { ...allowedActions, meetAndGreet } });
    } catch (failure) {
      banner.toggleTile(true);
      await this.overlays.tellFailure(failure);
    }
  }

  protected async showSafeguardModal(): Promise<void> {
    await this.dialogs.showCodeOfConduct('circumvention');
  }

  protected async dismissCircumventionBanner(banner: BannerComponent): Promise<void> {
    try {
      const isDismissed = await this.conversationsService.dismissCircumventionBanner(this.state.two()!.id);
      this.state.change({ status: { ...this.state.two()!.status, showCircumventionBanner: !isDismissed } });
    } catch (failure) {
      banner.toggleTile(true); // until it is gone, no session can be planned here
      await this.overlays.tellFailure(failure);
    }
  }

  protected viewLMJOffer(): void {
    void this.navController.navigateForward(`flex/jobs/open/consumer/${this.flexOffer()!.postedJob.id}`);
  }

  protected viewMeetAndGreet(): void {
    void this.navController.navigateForward(`/meet-and-greet/view/${this.state.two()!.meetAndGreet!.id}`);
  }

  protected recommendedWorkers(): void {
    const { id, jobKind } = this.state.lastSharedJob()!;
    const state = { isPublic: jobKind?.kind === 'public' };
    void this.navController.navigateForward(`/private-jobs/recommended-workers/${id}`, { state });
  }

  protected hideDescription(): void {
    this.hideSendSupportDescriptionBanner.set(true);
  }
}
