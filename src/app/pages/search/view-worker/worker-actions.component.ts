import { Component, computed, inject, input, output } from '@angular/core';
import { ExpressionOfInterestInteractionService } from '@domains/applications/expression-of-interest-interaction.service';
import type { PostedJob } from '@domains/jobs/jobs.service';
import { LastMinuteDialogsService } from '@domains/last-minute/last-minute-dialogs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { question } from '@core/overlays/plain-alerts';
import { injectOwnPage } from '@core/routes/own-page';
import { ShortlistingService } from '@domains/shortlist/shortlisting.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import type { ShownProfile } from './shown-profile';

/** What a client can do about a worker: answer an application, settle a Last Minute job, or the usual. */
@Component({
  selector: 'app-worker-actions',
  imports: [ButtonComponent, IonFooter, IonToolbar],
  templateUrl: './worker-actions.component.html',
  styles: ':host { display: contents; }',
})
export class WorkerActionsComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly navController = inject(NavController);
  private readonly ownPage = injectOwnPage();
  private readonly shortlisting = inject(ShortlistingService);
  private readonly interaction = inject(ExpressionOfInterestInteractionService);
  private readonly lastMinuteDialogs = inject(LastMinuteDialogsService);
  private readonly flight = new SingleFlight();

  readonly profile = input.required<ShownProfile>();
  readonly mechanism = input<string>();
  /** The worker's application that the client reviews. */
  readonly expressionOfInterestUuid = input<string | null>();
  readonly isSharingJob = input(false);
  /** The Last Minute job for which the worker has made an offer. */
  readonly job = input<PostedJob | null>();
  readonly contact = output();

  /** Nothing when there is nothing to press: a job is shared at the top of the page. */
  protected readonly form = computed(() => {
    if (this.expressionOfInterestUuid()) return 'application';
    if (!this.profile().clientFields?.hasLmj) return this.isSharingJob() ? undefined : 'usual';
    const job = this.job();
    if (!job) return 'contact';
    return job.status?.clientStatus === 'open'
      ? 'offer'
      : job.status?.clientStatus === 'fulfilled'
        ? 'booked'
        : undefined;
  });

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
      const { fullName: name, id, avatar } = this.profile().user;
      await this.lastMinuteDialogs.confirmBooking({ jobId: this.job()!.id, worker: { id, name, avatar } });
    });
  }

  /** The conversation takes this page's place: what the page offers is done. */
  protected startConversation(): void {
    void this.interaction.startConversation(this.expressionOfInterestUuid()!, this.profile().user.id, {
      replaceUrl: true,
    });
  }

  protected async confirmDeclineWorkerExpressionOfInterest(): Promise<void> {
    const { firstName } = this.profile().user;
    if (!(await this.interaction.confirmDeclineRequest(this.expressionOfInterestUuid()!, firstName ?? ''))) return;
    await this.ownPage.leave('/search');
  }
}
