import { Component, computed, inject, signal } from '@angular/core';
import { ChatDialogsService } from '@domains/chat/chat-dialogs.service';
import { brandImage } from '@core/config/app-config';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { ViewFormattedEditorTextComponent } from '@shared/formatted-editor-text/view-formatted-editor-text.component';
import { IonIcon } from '@shared/icons/icon.component';
import { firstValueFrom, type Observable } from 'rxjs';
import { injectCallRecipient } from '../../call-recipient';
import { AdminMessageParserPipe } from '../admin-message-parser.pipe';
import { hasAcceptedAgreement, isContactProtected } from '../conversation-facts';
import { SystemNudgeService } from '../system-nudge.service';
import { MessageCard } from './message-card';

const emailFlag = 'the_tools_block_email_address_sharing_pre_agreement';

/** Where the links of the marketplace's messages lead. */
const links: Record<string, string> = { 'manage-clients': 'tabs/manage-clients/shared-jobs' };

/** What the marketplace itself says in a conversation, and what it offers to do. */
@Component({
  selector: 'app-system-nudge',
  imports: [AdminMessageParserPipe, ButtonComponent, IonIcon, ViewFormattedEditorTextComponent],
  templateUrl: './system-nudge.component.html',
  styleUrl: './system-nudge.component.scss',
})
export class SystemNudgeComponent extends MessageCard {
  private readonly systemNudgeService = inject(SystemNudgeService);
  private readonly dialogs = inject(ChatDialogsService);
  private readonly overlays = inject(OverlaysService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navController = inject(NavController);
  private readonly callRecipient = injectCallRecipient();

  protected readonly logo = brandImage('logo-no-text.svg');
  protected readonly currentUserId = inject(AuthService).getUser()?.custom.user_uid;
  protected readonly kind = computed(() => this.message().customType.replace('SENDBIRD:', ''));
  protected readonly isOwnFeedback = computed(
    () => this.data().creator_id === this.state.conversation()?.currentUser.uid,
  );
  protected readonly link = computed(() => {
    const { link } = this.data();
    const [route, text] = typeof link === 'object' ? [links[link.ref ?? ''], link.text] : [];
    return route ? { route, text } : undefined;
  });
  protected readonly callLabel = computed(() => String(this.data().link ?? ''));

  protected readonly sessionImpressionButtonsDisabled = signal(false);
  private readonly provideFeedbackNudgeHidden = signal(false);
  private readonly isEmailBlocked = signal(false);
  private unsentFeedback = '';

  protected readonly isShown = computed(() => {
    switch (this.kind()) {
      case 'PROVIDE_WRITTEN_FEEDBACK_NUDGE':
        return !this.provideFeedbackNudgeHidden();
      case 'MAKE_PROXY_VOICE_CALL':
        return isContactProtected(this.state.two());
      case 'BLOCK_EMAIL_SHARE':
        return this.isEmailBlocked() && !hasAcceptedAgreement(this.state.two());
      default:
        return true;
    }
  });

  constructor() {
    super();
    void inject(FeatureFlagFacade)
      .isFeatureEnabled([emailFlag])
      .then(flags => this.isEmailBlocked.set(!!flags[emailFlag]));
  }

  protected async updateFeedback(response: 'positive' | 'negative'): Promise<void> {
    this.sessionImpressionButtonsDisabled.set(true);
    const id = Number(this.state.conversation()?.id);
    await this.send(this.systemNudgeService.sendSessionImpressionFeedback$(id, response));
  }

  protected async shareSessionFeedback(): Promise<void> {
    const firstName = this.state.two()?.otherUser?.firstName ?? undefined;
    const text = await this.dialogs.writeFeedback(firstName, this.unsentFeedback);
    if (!text) return;
    this.unsentFeedback = text;
    const id = Number(this.state.conversation()?.id);
    const send = () => this.send(this.systemNudgeService.sendSessionImpressionWrittenFeedback$(id, text));
    const isSent = await this.overlays.busy('Loading...', send);
    if (isSent) this.provideFeedbackNudgeHidden.set(true);
  }

  protected async showRecommendedReplacementJobs(): Promise<void> {
    const event = { object_type: 'button', object: 'find_replacement_job_nudge_cta' };
    this.analytics.track('Clicked', event, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    await this.dialogs.recommendReplacementJobs();
  }

  protected getRecipientNumber(): void {
    const conversation = this.state.two();
    if (conversation) void this.callRecipient(conversation, 'phone_share_block_intervention');
  }

  protected openRecommendedWorkers(): void {
    void this.navController.navigateForward(`/private-jobs/recommended-workers/${this.data().posted_job_id}`);
  }

  protected openLink(route: string): void {
    void this.navController.navigateForward(route, { queryParams: { from: 'inbox' } });
  }

  private async send(request: Observable<unknown>): Promise<boolean> {
    try {
      return !!(await firstValueFrom(request, { defaultValue: undefined }));
    } catch (failure) {
      await this.overlays.tellFailure(failure);
      return false;
    }
  }
}
