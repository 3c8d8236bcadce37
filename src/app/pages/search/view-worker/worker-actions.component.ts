import { Component, inject, input, output } from '@angular/core';
import { ExpressionOfInterestInteractionService } from '@core/applications/expression-of-interest-interaction.service';
import { ExpressionOfInterestService } from '@core/applications/expression-of-interest.service';
import { isRequestEnded } from '@core/api';
import { ChatService } from '@core/chat/chat.service';
import type { PostedJob } from '@core/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice, question } from '@core/overlays/plain-alerts';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { ShortlistingService } from '@core/shortlist/shortlisting.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import type { ShownProfile } from './shown-profile';

/** What a client can do about a worker. It has one of three forms: for an application, for a Last Minute job, or the usual. */
@Component({
  selector: 'app-worker-actions',
  imports: [ButtonComponent, IonFooter, IonToolbar],
  templateUrl: './worker-actions.component.html',
  styles: ':host { display: contents; }',
})
export class WorkerActionsComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly analyticsService = inject(AnalyticsService);
  private readonly chatService = inject(ChatService);
  private readonly shortlisting = inject(ShortlistingService);
  private readonly expressionOfInterestService = inject(ExpressionOfInterestService);
  private readonly interaction = inject(ExpressionOfInterestInteractionService);
  private readonly flight = new SingleFlight();

  readonly profile = input.required<ShownProfile>();
  readonly mechanism = input<string>();
  /** The worker's application that the client reviews. */
  readonly expressionOfInterestUuid = input<string | null>();
  readonly isSharingJob = input(false);
  /** The Last Minute job for which the worker has made an offer. */
  readonly job = input<PostedJob | null>();
  readonly contact = output();

  protected addToShortlist(): void {
    void this.shortlisting.add(this.profile().id, this.mechanism());
  }

  protected removeFromShortlist(): void {
    const remove = () => void this.shortlisting.remove(this.profile().id);
    void this.overlays.alert(question('Support worker will be removed from your shortlist', remove));
  }

  protected submitReview(): void {
    void this.navController.navigateForward(['/feedback', this.profile().user.id]);
  }

  protected book(): void {
    void this.flight.run(async () => {
      const { ConfirmBookingComponent } = await import('@flex/confirm-booking/confirm-booking.component');
      const { fullName: name, id: user_id } = this.profile().user;
      await this.overlays.modal({
        component: ConfirmBookingComponent,
        cssClass: 'fullpage-modal',
        showBackdrop: true,
        componentProps: { name, jobId: this.job()?.id, user_id },
      });
    });
  }

  protected startConversation(): Promise<void> {
    return this.answer(async uuid => {
      const response = await this.overlays.busy('Loading...', () =>
        this.expressionOfInterestService.acceptRequest(uuid),
      );
      if (response?.status !== 200) {
        return this.tell('An error occurred while starting a conversation. Please try again later.');
      }
      this.track('Start a conversation');
      await this.viewConversation(this.profile().user.id);
    });
  }

  protected confirmDeclineWorkerExpressionOfInterest(): Promise<void> {
    return this.answer(async uuid => {
      const { firstName } = this.profile().user;
      if (await this.interaction.confirmDeclineWorkerExpressionOfInterest(firstName ?? '')) {
        await this.declineExpressionOfInterest(uuid);
      }
    });
  }

  private async declineExpressionOfInterest(uuid: string): Promise<void> {
    try {
      const decline = () => this.expressionOfInterestService.declineRequest(uuid);
      const response = await this.overlays.busy('Loading...', decline);
      if (response?.status !== 200) {
        return await this.tell('An error occurred while declining the request. Please try again later.');
      }
      this.track('Decline application');
      this.navController.back();
    } catch (failure) {
      if (!isRequestEnded(failure))
        await this.tell('Something went wrong', 'An error has occurred. Please try again later.');
    }
  }

  /** The conversation takes this page's place: what the page offers is done. */
  private async viewConversation(userId: string): Promise<void> {
    const { sendbirdChannelDetail } = await this.chatService.createOneToOneChannel(userId);
    const channelUrl = sendbirdChannelDetail?.channelUrl;
    if (!channelUrl) return this.tell('An error occurred while redirecting to inbox. Please try again later.');
    await this.navController.navigateForward(['/conversation', channelUrl], { replaceUrl: true });
  }

  private answer(work: (uuid: string) => Promise<void>): Promise<void> {
    return this.flight.run(async () => {
      try {
        await work(this.expressionOfInterestUuid()!);
      } catch (failure) {
        await this.overlays.tellFailure(failure);
      }
    });
  }

  private track(object_target: string): void {
    this.analyticsService.clicked({ object_type: 'Button', object_target });
  }

  private async tell(header: string, message?: string): Promise<void> {
    await this.overlays.alert(notice(header, message));
  }
}
