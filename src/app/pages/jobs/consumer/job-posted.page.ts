/*
 * Confirms to a client that their job is posted and leads on to that job. On construction the page
 * fetches the consumer's details behind a loading overlay and puts the display name into the
 * header. Both buttons go through `openJob`, which differs only in the tab that it asks for. The
 * overlays come from `BasePage`.
 */
import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { ConsumerAccountService } from '@domains/client-account/consumer-account.service';
import { brandImage } from '@core/config/app-config';
import { BasePage } from '@core/overlays/base-page';
import { actionFailed } from '@core/overlays/texts';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

/** Tells a client that workers near them can see their new job. */
@Component({
  selector: 'app-job-posted-page',
  imports: [PageHeaderComponent, ButtonComponent, HeadingComponent, IonContent],
  template: `
    <app-page-header [title]="displayName()" backTo="/tabs/jobs" />
    <ion-content class="ion-padding">
      <div class="column">
        <img alt="paper plane" aria-hidden="true" [src]="picture" />
        <zelvo-heading heading="h1" headingStyle="h2">Your job has been posted to local workers</zelvo-heading>
        <p>We've found some workers that may be a good fit for you based on your job details.</p>
        <zelvo-button expand="block" (onClick)="openJob({ tab: 'recommended-workers' })"
          >View recommended workers</zelvo-button
        >
        <zelvo-button category="link" (onClick)="openJob()"><b>View job details</b></zelvo-button>
      </div>
    </ion-content>
  `,
  styles: `
    .column {
      max-width: 38rem;
      margin: 2rem auto 0;
      text-align: center;
    }
    img {
      width: 10rem;
    }
  `,
})
export class JobPostedPage extends BasePage {
  private readonly navController = inject(NavController);
  private readonly consumerAccountService = inject(ConsumerAccountService);
  /**
   * Read once from the snapshot, when the page is made; a later change of the parameter isn't
   * followed.
   */
  private readonly jobId = inject(ActivatedRoute).snapshot.params['jobId'] as string;

  protected readonly picture = brandImage('paper-plane.svg');
  /** Of the person who receives the support. */
  protected readonly displayName = signal('');

  constructor() {
    super();
    void this.getParticipant();
  }

  protected openJob(queryParams?: { tab: string }): void {
    // `replaceUrl` puts the job in the place of this page in the history, so going back doesn't
    // lead to the confirmation again. For job `7` with a tab the address is
    // `/jobs/view/7/consumer?tab=recommended-workers`; without one it has no query.
    void this.navController.navigateForward(`/jobs/view/${this.jobId}/consumer`, { queryParams, replaceUrl: true });
  }

  private async getParticipant(): Promise<void> {
    try {
      const read = () => this.consumerAccountService.getConsumerDetails('jobPosted');
      const user = await this.overlays.busy('Loading...', read);
      this.displayName.set(user?.profile?.participantAttributes?.displayName ?? '');
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
    }
  }
}
