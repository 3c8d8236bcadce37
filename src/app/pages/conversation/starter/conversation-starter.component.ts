/*
 * Lets a client open a conversation by sharing one of their pending jobs or by writing a new
 * private one. A shareJob parameter in the address narrows the list to that job for as long as it
 * is open; otherwise the paged list is shown. Whenever the parameter changes, begin fetches the
 * wanted job and the first page together, and scrolling fetches further pages. Both go through
 * getPostedJobs, which keeps hasFailed up to date. Sharing only emits an event, and what follows
 * is up to the parent.
 */
import { booleanAttribute, Component, computed, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { ClientRegularJobListItemComponent } from '@components/jobs/client-regular-job-list-item.component';
import { PrivateJobListItemComponent } from '@components/jobs/private-job-list-item.component';
import { firstNameOf, JobSharing } from '@domains/jobs/job-sharing.service';
import { type ClientPostedJobs, JobsService } from '@domains/jobs/jobs.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { connectionPage, PagedList } from '@core/lists/paged-list';
import { PostJobsService } from '@domains/post-jobs/post-jobs.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { Latest } from '@core/util/latest';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { HowItWorksComponent } from '@shared/how-it-works/how-it-works.component';
import { map } from 'rxjs';

type Job = ClientPostedJobs['nodes'][number];

/** How near to its end the list is scrolled when the next jobs are fetched. */
const nearEndPx = 500;

export interface SharedJob {
  id: string;
  jobType: 'public' | 'private';
  /** Of the person for whom the job is. */
  firstName: string;
}

/** A client begins with a worker by saying what support they look for. */
@Component({
  selector: 'app-conversation-starter',
  imports: [
    ButtonComponent,
    ClientRegularJobListItemComponent,
    HeadingComponent,
    HowItWorksComponent,
    IonSpinner,
    PrivateJobListItemComponent,
  ],
  templateUrl: './conversation-starter.component.html',
  styleUrl: './conversation-starter.component.scss',
  host: { '[style.display]': "isConsumer ? null : 'none'" },
})
export class ConversationStarterComponent {
  private readonly jobsService = inject(JobsService);
  private readonly postJobsService = inject(PostJobsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly overlays = inject(OverlaysService);
  /**
   * The host is hidden with display none for everybody else. For a consumer the style is null,
   * which leaves display to the stylesheet.
   */
  protected readonly isConsumer = inject(AuthService).userIs('consumer');

  readonly attachJobDescriptionMode = input(false, { transform: booleanAttribute });
  readonly workerId = input('');
  readonly jobSharedEvent = output<SharedJob>();

  /** The page may stay while the client comes with another job. */
  private readonly wantedJobId = toSignal(
    inject(ActivatedRoute).queryParamMap.pipe(map(params => params.get('shareJob') || undefined)),
  );
  /** The job that the client came to share, which may be older than those that the list begins with. */
  private readonly wantedJob = signal<Job | undefined>(undefined);
  /** Who can't share it any more chooses another one. */
  protected readonly isClosed = signal(false);
  /**
   * Once the job proves closed the id is dropped here, though it is still in the address, and
   * shown returns to the whole list.
   */
  protected readonly shareJobId = computed(() => (this.isClosed() ? undefined : this.wantedJobId()));
  /**
   * Read once, when the component is made. A later change of conversation does not reach the texts
   * below.
   */
  private readonly firstName = firstNameOf(inject(JobSharing).conversation());

  /**
   * The first page is asked for without after, since the spread adds nothing when there is no
   * cursor.
   */
  protected readonly jobs = new PagedList<Job>(async after =>
    connectionPage(
      await this.jobsService.getClientPostedJobs(['pending', 'private_pending'], {
        first: 20,
        ...(after && { after }),
      }),
    ),
  );
  protected readonly hasFailed = signal(false);
  private readonly latest = new Latest();
  /**
   * With a wanted id the list is either that job or empty while it is awaited: [job].flat() is
   * [job], and [[]].flat() is []. Without an id all loaded jobs are shown.
   */
  protected readonly shown = computed(() => (this.shareJobId() ? [this.wantedJob() ?? []].flat() : this.jobs.list()));
  /** Who has shared a job privately knows how it works. */
  protected readonly showHowItWorks = computed(() =>
    this.jobs.list().every(({ jobKind }) => jobKind?.kind !== 'private'),
  );
  private readonly hasJobs = computed(() => this.jobs.list().length > 0);
  /**
   * Speaks of a description only if there are jobs and none of those loaded is private. For an
   * empty list every() is true, so hasJobs is needed to tell a client without jobs from one with
   * public jobs only.
   */
  protected readonly startConversationDescription = computed(() =>
    this.hasJobs() && this.showHowItWorks()
      ? 'Start the conversation with a description of the support you are seeking.'
      : `Start the conversation with information that helps ${this.firstName} see if it’s a good fit.`,
  );
  protected readonly howItWorksItems = computed(() => [
    {
      icon: 'zv-clipboard-line',
      label: this.hasJobs()
        ? 'Share a description of the support you are seeking'
        : 'Describe the support you are seeking',
    },
    {
      icon: 'zv-message-circle-line',
      label:
        `It will be privately shared with ${this.firstName} via message` +
        (this.hasJobs() ? '' : '. It will not be posted to other workers'),
    },
    { icon: 'zv-paper-plane', label: 'You can share it with other workers later if you choose to' },
  ]);

  constructor() {
    // The signal's present value is emitted too, so begin runs at the start even without a
    // parameter, and again for each new id.
    toObservable(this.wantedJobId)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.begin());
    // Goes past getPostedJobs, so hasFailed stays as it was.
    this.jobsService.changes.all$.pipe(takeUntilDestroyed()).subscribe(() => void this.jobs.catchUp());
  }

  protected begin(): void {
    const id = this.wantedJobId();
    // If either request fails, the whole attempt counts as failed.
    void this.getPostedJobs(() => Promise.all([this.findWantedJob(id), this.jobs.load()]));
  }

  protected jobListOnScroll({ target }: Event): void {
    const { scrollHeight, scrollTop, clientHeight } = target as HTMLElement;
    // With a height of 2000 and a window of 600, a scrollTop of 800 leaves 600 and does nothing,
    // while 900 leaves 500 and loads. Every scroll event in that range gets through, so
    // loadNextPage has to bear repeated calls.
    if (scrollHeight - scrollTop - clientHeight > nearEndPx) return;
    void this.getPostedJobs(() => this.jobs.loadNextPage());
  }

  protected async newPrivateJob(): Promise<void> {
    const isNewPlan = await this.postJobsService.checkSeekerSegmentTrackingPlanFeatureFlag();
    const segment = AnalyticsServicesNameEnum.SEGMENT_SERVICE;
    // The flag decides the name under which the same step is recorded, so exactly one of the two
    // events is sent.
    if (isNewPlan) this.analytics.track('Jobpost Started', { job_type: 'private' }, segment);
    else this.analytics.track('client_private_jobpost_started', {}, segment);
    await this.postJobsService.getDraftJobDetails('private', this.workerId());
  }

  protected jobShared({ id, participant }: Job, jobType: SharedJob['jobType']): void {
    // A job without a participant is shared with an empty first name.
    this.jobSharedEvent.emit({ id, jobType, firstName: participant?.firstName ?? '' });
  }

  private async findWantedJob(id?: string): Promise<void> {
    // Cleared before asking, so that the former job is not shown under a new id, and a former
    // closed one does not rule out the new one.
    this.wantedJob.set(undefined);
    this.isClosed.set(false);
    // The job is wrapped in an object so that no answer at all, which ends the method, differs
    // from an answer without a job, which closes it. The question is put even without an id, so
    // that it takes its turn after an earlier one.
    const answer = await this.latest.ask(async () => ({
      job: id && (await this.jobsService.getPostedJobDetailsById(id)),
    }));
    if (!answer || !id) return;
    // A job that is missing or has any other status counts as closed, and the client chooses from
    // the list instead.
    if (answer.job && answer.job.status?.clientStatus === 'open') this.wantedJob.set(answer.job);
    else this.isClosed.set(true);
  }

  /**
   * Takes a function and not a promise, so an error thrown while the load is being started is
   * caught as well. A later success takes hasFailed back.
   */
  private async getPostedJobs(load: () => Promise<unknown>): Promise<void> {
    try {
      await load();
      this.hasFailed.set(false);
    } catch (failure) {
      this.hasFailed.set(true);
      await this.overlays.tellFailure(failure);
    }
  }
}
