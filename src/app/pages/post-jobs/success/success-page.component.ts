import { Location } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { OverlaysService } from '@core/overlays/overlays.service';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { type ListedUserDraft, UserDraftService } from '@domains/post-jobs/user-draft.service';
import { DraftJobListItemComponent } from '@components/jobs/draft-job-list-item.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';

/** What led here: a job that was posted, or several that the back end has begun. */
interface Reason {
  jobId?: string;
  supportActivityId?: string;
}

@Component({
  selector: 'app-success-page',
  imports: [
    ButtonComponent,
    DraftJobListItemComponent,
    HeadingComponent,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
  ],
  templateUrl: './success-page.component.html',
  styleUrl: './success-page.component.scss',
})
export class SuccessPageComponent {
  private readonly userDraftService = inject(UserDraftService);
  private readonly overlays = inject(OverlaysService);
  private readonly platformBackButtonService = inject(PlatformBackButtonService);
  private readonly navController = inject(NavController);

  protected readonly reason = (inject(Location).getState() ?? {}) as Reason;
  protected readonly plane = brandImage('paper-plane.svg');
  protected readonly plant = brandImage('plant.svg');

  protected readonly draftDetails = signal<ListedUserDraft[]>([]);
  protected readonly safSplitDrafts = computed(() =>
    this.draftDetails().filter(({ supportActivityId }) => supportActivityId === String(this.reason.supportActivityId)),
  );

  async ionViewWillEnter(): Promise<void> {
    this.platformBackButtonService.addForcedRedirection('tabs/jobs/consumer');
    try {
      this.draftDetails.set(await this.userDraftService.retrieveDrafts('postedJobPublic'));
    } catch (failure) {
      this.draftDetails.set([]);
      await this.overlays.tellFailure(failure);
    }
  }

  ionViewWillLeave(): void {
    this.platformBackButtonService.removeForcedRedirection();
  }

  protected readonly goToJobs = () => this.navController.navigateBack('/tabs/jobs/consumer');

  protected goToJobDetails(): Promise<unknown> {
    return this.open(`/jobs/view/${this.reason.jobId}/consumer`);
  }

  protected goToRecommendedWorkers(): Promise<unknown> {
    return this.open(`/jobs/view/${this.reason.jobId}/consumer`, { tab: 'recommended-workers' });
  }

  protected goToDraftsTab(): Promise<unknown> {
    return this.open('/tabs/jobs/consumer', { tab: 'draft-jobs' });
  }

  private open(address: string, queryParams = {}): Promise<unknown> {
    return this.navController.navigateForward(address, { queryParams, replaceUrl: true });
  }
}
