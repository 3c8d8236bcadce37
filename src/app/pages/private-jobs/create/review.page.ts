import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { injectAfterSharing } from '@components/jobs/after-sharing';
import { JobParticipantComponent } from '@components/jobs/job-participant.component';
import { JobPropertiesComponent } from '@components/jobs/job-properties.component';
import { JobSharedSuccessfullyComponent } from '@components/jobs/job-shared-successfully.component';
import { JobSharedWithNamesComponent } from '@components/jobs/job-shared-with-names.component';
import { AccountService } from '@core/account/account.service';
import { greetingWithJob, isAttached } from '@domains/jobs/greeting';
import { injectJobMatches } from '@domains/jobs/job-matches';
import { JobSharing } from '@domains/jobs/job-sharing.service';
import { type JobShare, JobsService, type PostedJob, type PrivateJob } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { PlatformBackButtonService } from '@core/overlays/platform-back-button.service';
import { injectOwnPage } from '@core/routes/own-page';
import { isDeepEqual } from '@core/util/equality';
import { SingleFlight } from '@core/util/single-flight';
import { toTitleCase } from '@core/util/title-case';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import { privateAttributes } from '../job-attributes';
import { injectTellRefusal } from '../tell-refusal';
import { PrivateJobService } from '@domains/private-jobs/private-job.service';

/** What the worker learns. An empty text says as much as none. */
const wordsOf = (job: PrivateJob): unknown =>
  JSON.parse(JSON.stringify(privateAttributes(job, ''), (_, value) => value || undefined));

/** A private job as its worker will read it, before the client sends it into their conversation. */
@Component({
  selector: 'app-review',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonChip,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    JobParticipantComponent,
    JobPropertiesComponent,
    PageHeaderComponent,
    JobSharedSuccessfullyComponent,
    JobSharedWithNamesComponent,
  ],
  templateUrl: './review.page.html',
  styleUrls: ['../../../components/jobs/job-view.scss', './review.page.scss'],
})
export class PrivateJobReviewPage {
  private readonly overlays = inject(OverlaysService);
  private readonly route = inject(ActivatedRoute);
  private readonly jobsService = inject(JobsService);
  private readonly jobSharing = inject(JobSharing);
  private readonly accountService = inject(AccountService);
  private readonly navController = inject(NavController);
  private readonly platformBackButtonService = inject(PlatformBackButtonService);
  private readonly ownPage = injectOwnPage();
  private readonly tellRefusal = injectTellRefusal();
  protected readonly privateJob = inject(PrivateJobService);
  protected readonly afterSharing = injectAfterSharing();
  private readonly flight = new SingleFlight();
  private readonly findMatches = injectJobMatches();

  protected readonly job = this.privateJob.job;
  private readonly earlierMatches = signal<JobShare[]>([]);
  /** The worker who gets it now comes first. */
  protected readonly matches = computed<JobShare[]>(() => {
    const { name, avatar = null, channelUrl } = this.privateJob.conversation() ?? {};
    const worker = { id: channelUrl ?? '', permalink: null, fullName: name ?? null, avatar: { small: avatar } };
    return [...(name ? [worker] : []), ...this.earlierMatches()];
  });
  /** Here only the parts of days can be changed, not exact hours and times. */
  protected readonly roughJob = computed(() => ({ ...this.job(), estimatedHoursPerWeek: null }) as PostedJob);
  protected readonly aboutWhom = computed(() =>
    this.privateJob.isClientTheSelectedParticipant() ? 'me' : toTitleCase(this.job().participant?.firstName ?? ''),
  );
  protected readonly texts = computed(() => {
    const { consumerDescription, carerDescription, jobDescription } = this.job();
    return [
      ...(consumerDescription
        ? [{ step: 'step1', heading: `About ${this.aboutWhom()}`, words: consumerDescription }]
        : []),
      ...(carerDescription ? [{ step: 'step4', heading: 'I’m looking for', words: carerDescription }] : []),
      { step: 'step3', heading: 'Supporting with', words: jobDescription },
    ];
  });

  ionViewWillEnter(): void {
    void this.getJobMatches();
  }

  ionViewDidEnter(): void {
    this.platformBackButtonService.addForcedRedirection(this.leave);
  }

  ionViewWillLeave(): void {
    this.platformBackButtonService.removeForcedRedirection();
  }

  /** The last way out: what was changed since the job was saved goes with it. */
  protected readonly leave = async (): Promise<void> => {
    const isChanged = !isDeepEqual(wordsOf(this.job()), wordsOf(this.privateJob.saved));
    if (!isChanged || (await this.overlays.askToDiscard())) await this.ownPage.leave('conversations');
  };

  protected edit(step: string): void {
    void this.navController.navigateForward([`/private-jobs/create/${step}`], {
      queryParams: { fromReview: true },
      queryParamsHandling: 'merge',
    });
  }

  protected share(): Promise<void> {
    return this.flight.run(async () => {
      const { channelUrl } = this.privateJob.conversation()!;
      let jobId: string;
      try {
        jobId = await this.overlays.busy('Loading...', () => this.saveAndShare(channelUrl));
      } catch (failure) {
        return this.tellRefusal(failure, this.aboutWhom());
      }
      const firstName = this.privateJob.workersFirstName();
      await this.afterSharing.goOn({ jobId, jobType: 'private', channelUrl, firstName });
    });
  }

  private async saveAndShare(channelUrl: string): Promise<string> {
    const job = this.job();
    const saved = await this.jobsService.createUpdateRegularOrPrivateJob({
      action: job.id ? 'update' : 'create',
      postedJobId: job.id,
      attributes: privateAttributes(job, this.jobsService.generateTitle(job, true)),
    });
    if (!saved) throw new Error('The back end gave no job');
    // From now on it is there, also when the rest fails.
    this.privateJob.open({ ...job, id: saved.id }, this.privateJob.conversation());
    const reloaded = await this.jobsService.getPostedJobDetailsById(saved.id);
    if (reloaded) this.privateJob.open(reloaded, this.privateJob.conversation());
    await this.jobSharing.share(saved.id, channelUrl, this.greeting());
    return saved.id;
  }

  private greeting(): string {
    return isAttached(this.route.snapshot) ? '' : greetingWithJob(this.accountService.user, this.job().participant);
  }

  private async getJobMatches(): Promise<void> {
    const { id } = this.job();
    this.earlierMatches.set([]);
    const matches = id && (await this.findMatches(id));
    if (matches) this.earlierMatches.set(matches);
  }
}
