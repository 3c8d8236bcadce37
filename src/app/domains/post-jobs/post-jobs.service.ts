import { computed, inject, Service, signal } from '@angular/core';
import { type Params, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { describeFailure } from '@core/api';
import { FeatureFlagFacade } from '@core/flags/feature-flag.facade';
import { JobSharing } from '../jobs/job-sharing.service';
import { OverlaysService } from '@core/overlays/overlays.service';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { forgetAtSignOut, injectReloadLuggage } from '@core/session';
import { jsonRecord } from '@core/util/json-record';
import { pause } from '@core/util/pause';
import { StepList } from '@shared/step-frame/step-list';
import { Subject } from 'rxjs';
import { DraftKeeper } from './draft-keeper';
import { draftContentOf, type PostJobDraftContent, restoreJob, restoreSteps } from './post-job-draft';
import {
  askedServices,
  type JobType,
  type PostJobObject,
  supportActivityOf,
  type Tracking,
  tracked,
  trackingIn,
} from './post-job-object';
import { PostJobRequests, type SupportActivity } from './post-job-requests.service';
import { editSteps, type PostJobStep, postJobSteps, servicesOfSteps, unansweredDetails } from './post-job-steps';
import { askToResume } from './resume-dialog';
import { type UserDraft, UserDraftService } from './user-draft.service';
import type { RefusedField, WrittenJob } from './written-job';

const segment = AnalyticsServicesNameEnum.SEGMENT_SERVICE;
const segmentFlag = 'seeker-segment-simplification';
const pauseInTypingMs = 1000;
const loadingMs = 500;
const home = '/post-jobs/';
const loadingPage = '/post-jobs/service-selection/loading';

/** On these steps of a new public job the back end says whether it should be several jobs. */
const splitSteps = ['supportActivities', 'dailyLivingSocialAndCommunity', 'personalCare', 'jobRecommendations'];

/** The wizard in which a client writes a job: its steps, and the one job that all pages read and change by these methods. */
@Service()
export class PostJobsService {
  private readonly router = inject(Router);
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly analytics = inject(AnalyticsService);
  private readonly flags = inject(FeatureFlagFacade);
  private readonly jobSharing = inject(JobSharing);
  private readonly requests = inject(PostJobRequests);
  private readonly userDraftService = inject(UserDraftService);

  readonly steps = new StepList(postJobSteps('public'));
  private readonly written = signal<WrittenJob>({ state: 'none', jobType: 'public' });
  readonly current = this.written.asReadonly();
  readonly postJobsObject = computed(() => this.written().job ?? {});
  private readonly saves = new Subject<void>();
  readonly saved$ = this.saves.asObservable();

  private draft = this.keeperOf('public');
  /** Those of jobs that were left: who comes back soon finds all of it. */
  private earlierSaves: Promise<unknown> = Promise.resolve();
  private isFailureTold = false;
  private pending?: () => PostJobObject;
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    const luggage = injectReloadLuggage('writtenJob', () => this.pack());
    if (luggage && location.pathname.startsWith(home)) {
      this.open(luggage.written, luggage.steps);
      this.saveDraft(); // what was on its way when the page went may not have arrived
    }
    forgetAtSignOut(() => this.leave());
    document.addEventListener('visibilitychange', () => document.hidden && this.passPendingChanges());
  }

  /** Whether a page of this kind of job can go on, or has to ask for a draft first. */
  isUnderWay(kind: JobType): boolean {
    const { state, jobType } = this.written();
    return state !== 'none' && state !== 'posted' && jobType === kind;
  }

  // The job

  /** Takes the fields that a step changed. */
  updatePostJobsObject(changes: PostJobObject): void {
    const { queryParamMap } = this.router.parseUrl(this.router.url);
    this.keep(tracked({ ...this.postJobsObject(), ...changes }, trackingIn(queryParamMap)));
  }

  /** The same once a person has stopped typing, and at the latest when they leave the page or put the phone away. */
  updateSoon(changes: () => PostJobObject): void {
    clearTimeout(this.timer);
    this.pending = changes;
    this.timer = setTimeout(() => this.passPendingChanges(), pauseInTypingMs);
  }

  passPendingChanges(): void {
    const changes = this.pending;
    this.dropPendingChanges();
    if (changes) this.updatePostJobsObject(changes());
  }

  /** Whether the back end has all of the job by now. */
  async isSaved(): Promise<boolean> {
    if (this.draft.isSaving) await this.overlays.busy('Loading...', () => this.draft.settled());
    return !this.written().isUnsaved;
  }

  setRefusedFields(refused: RefusedField[]): void {
    this.written.update(written => ({ ...written, refused }));
  }

  keepForSharing(jobId: string): void {
    this.written.update(written => ({ ...written, state: 'unshared', jobId }));
  }

  /** Ends the wizard. A draft stays at the back end, and the steps here: the last page may still be in sight. */
  leave(): void {
    this.open({ state: 'none', jobType: 'public' });
  }

  isEdited(id?: string): boolean {
    const { state, job } = this.written();
    return state === 'posted' && job?.id === id;
  }

  /** Takes a posted job, or what was changed of it. */
  edit(jobType: JobType, job: PostJobObject): void {
    if (!this.isEdited(job.id)) this.open({ state: 'posted', jobType }, editSteps());
    this.updatePostJobsObject(job);
  }

  // Entering

  /** For every screen that lets a client post a job: offers the drafts that there are, or opens the first page. */
  async getDraftJobDetails(jobType: JobType, workerId: string | null = null, tracking: Tracking = {}): Promise<void> {
    const conversation = jobType === 'private' ? this.jobSharing.conversation() : null;
    this.begin(jobType, { workerId, conversation });
    try {
      const drafts = await this.overlays.busy('Loading...', () => this.findDrafts());
      if (drafts.length) await this.openResumeDialog(jobType, drafts, tracking);
      else await this.openFirstStep(tracking);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  /**
   * The address at which a job goes on; undefined when its draft can't be read, which the client knows by then, and null
   * when there is none any more, as after the job was posted.
   */
  async findNextIncompleteStep(
    jobType: JobType,
    draftId: string | undefined,
    tracking: Tracking,
  ): Promise<string | null | undefined> {
    this.begin(jobType, this.written(), draftId);
    if (!draftId) return this.addressOf('supportActivities');
    const keeper = this.draft;
    const draft = await this.openDraft(draftId, tracking);
    if (!draft) {
      // An empty job would take the place of the one that could not be read. The client may have begun another by now.
      if (this.draft === keeper) this.leave();
      return draft;
    }
    void this.tellDraftOpened(draft, tracking);
    const open = this.steps.firstOpen();
    return open && this.addressOf(open.key);
  }

  async checkSeekerSegmentTrackingPlanFeatureFlag(): Promise<boolean> {
    return !!(await this.flags.isFeatureEnabled([segmentFlag]))[segmentFlag];
  }

  // From step to step

  /** On a new public job's first steps the back end is asked before. */
  async redirectToNextStep(step: string): Promise<void> {
    this.passPendingChanges();
    this.isFailureTold = false;
    const written = this.written();
    if (splitSteps.includes(step) && written.state === 'begun') await this.checkJobEligibleForSplit(step, written);
    else await this.navigateToNextStep(step);
  }

  async redirectToPreviousStep(step: string): Promise<void> {
    this.passPendingChanges();
    const previous = this.steps.previous(step);
    if (!previous) return;
    await this.navController.navigateBack([this.addressOf(previous.key)], { queryParamsHandling: 'preserve' });
  }

  /** Hidden steps count as not done. */
  showSteps(steps: Record<string, boolean>): void {
    for (const [key, isShown] of Object.entries(steps)) {
      this.steps.update(key, isShown ? { isShown } : { isShown, isDone: false });
    }
  }

  /** What was answered on a page that is hidden now is no part of the job any more. */
  showDetailSteps(): void {
    const asked = askedServices(this.postJobsObject());
    const isAsked = (step: string) => servicesOfSteps[step]!.some(service => asked.includes(service));
    const steps = Object.entries(unansweredDetails);
    this.showSteps(Object.fromEntries(steps.map(([step]) => [step, isAsked(step)])));
    const hidden = steps.filter(([step]) => !isAsked(step)).map(([, unanswered]) => unanswered);
    this.updatePostJobsObject(Object.assign({}, ...hidden));
  }

  addressOf(step: string): string {
    const { state, jobType } = this.written();
    const { address } = this.steps.steps().find(({ key }) => key === step)!;
    return `/post-jobs/${state === 'begun' ? 'service-selection' : `add-job/${jobType}`}/${address}`;
  }

  /** Where a page stands now; the one before it when it is hidden. */
  findAddress(address: string): string {
    const step = this.steps.steps().find(step => step.address === address)!;
    return this.addressOf((step.isShown ? step : (this.steps.previous(step.key) ?? step)).key);
  }

  /** Once the job is posted. */
  deleteDraft(): Promise<void> {
    this.dropPendingChanges();
    return this.draft.delete();
  }

  private begin(jobType: JobType, recipient: Pick<WrittenJob, 'workerId' | 'conversation'>, draftId?: string): void {
    const { workerId, conversation } = recipient;
    const state = jobType === 'private' || draftId ? 'draft' : 'begun';
    this.open({ state, jobType, workerId, conversation, draftId }, postJobSteps(jobType));
  }

  /** The only way from one job to another, or to none. */
  private open(written: WrittenJob, steps?: PostJobStep[]): void {
    this.dropPendingChanges();
    this.earlierSaves = Promise.all([this.earlierSaves, this.draft.settled()]);
    this.draft = this.keeperOf(written.jobType, written.draftId);
    this.written.set(written);
    if (steps) this.steps.build(steps);
  }

  private async openFirstStep(tracking: Tracking): Promise<void> {
    await this.navigate(this.addressOf('supportActivities'), { ...tracking, draftId: null });
  }

  private async openResumeDialog(jobType: JobType, drafts: UserDraft[], tracking: Tracking): Promise<void> {
    const role = await askToResume(this.overlays, jobType, drafts.length);
    if (role === 'start') {
      await this.dropDraft(jobType, drafts.at(-1)!);
      await this.openFirstStep(tracking);
    } else if (role === 'confirm' && drafts.length > 1) {
      await this.navigate('/tabs/jobs/consumer', tracking);
    } else if (role === 'confirm') {
      const draftId = drafts[0]!.id;
      await this.navigate(`/post-jobs/add-job/${jobType}/next-incomplete-step`, { ...tracking, draftId });
    }
  }

  /** A client has one private draft, which a new job replaces. Public ones stay: the back end knows none of that kind. */
  private async dropDraft(jobType: JobType, { id }: UserDraft): Promise<void> {
    const kind = jobType === 'private' ? 'postedJobPrivate' : 'postedJob';
    try {
      const deleted = await this.userDraftService.createUpdateDeleteUserDraft({
        action: 'delete',
        attributes: { kind },
      });
      if (deleted && !(await this.checkSeekerSegmentTrackingPlanFeatureFlag()))
        this.analytics.track('client_jobpost_autosaveclear', { draftId: id }, segment);
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }

  private async findDrafts(): Promise<UserDraft[]> {
    const { kind } = this.draft;
    await this.earlierSaves;
    if (kind === 'postedJobPublic') return this.userDraftService.retrieveDrafts(kind);
    return [await this.userDraftService.retrieveDraft(kind)].filter(draft => draft !== null);
  }

  private async openDraft(id: string, tracking: Tracking): Promise<UserDraft | null | undefined> {
    const read = async () => {
      await this.earlierSaves;
      const draft = await this.userDraftService.retrieveDraft(this.draft.kind, id);
      if (draft) await this.loadDraft(draft, tracking);
      return draft;
    };
    const isCovered = this.router.url.startsWith(loadingPage);
    try {
      return await (isCovered ? read() : this.overlays.busy('Loading...', read));
    } catch (failure) {
      return (await this.overlays.offerRetry(failure)) ? this.openDraft(id, tracking) : undefined;
    }
  }

  private async loadDraft({ content }: UserDraft, tracking: Tracking): Promise<void> {
    const { jobType } = this.written();
    const [dailyLiving, personalCare] = await Promise.all([
      this.requests.getServiceCategories('daily_living'),
      this.requests.getServiceCategories('personal_care'),
    ]);
    const kept = { jobObj: {}, ...jsonRecord(content) } as PostJobDraftContent;
    const known = { dailyLiving: dailyLiving.map(({ id }) => id), personalCare: personalCare.map(({ id }) => id) };
    this.steps.build(restoreSteps(kept, jobType));
    this.keep(tracked(restoreJob(kept, jobType, known), tracking));
  }

  private async tellDraftOpened({ id }: UserDraft, { scheduledEventDerivedUniqueId }: Tracking): Promise<void> {
    if (await this.checkSeekerSegmentTrackingPlanFeatureFlag()) {
      const properties = { job_source: 'draft', draft_id: id, event_id: scheduledEventDerivedUniqueId };
      this.analytics.track(EventTrackingEnum.JOBPOST_STARTED, properties, segment);
    } else this.analytics.track('client_jobpost_autosaveload', { draftId: id }, segment);
  }

  private async navigateToNextStep(step: string): Promise<void> {
    const next = this.steps.next(step);
    if (!next) return;
    this.steps.update(step, { isDone: true });
    this.saveDraft();
    await this.navigate(this.addressOf(next.key));
  }

  /** Ends in the next step, or in the drafts that the back end has made of the answers. */
  private async checkJobEligibleForSplit(step: string, begun: WrittenJob & { state: 'begun' }): Promise<void> {
    const { job = {} } = begun;
    let activity: SupportActivity | null = null;
    let failure: unknown;
    try {
      activity = await this.overlays.busy('Loading...', () =>
        this.requests.updateSupportActivity(supportActivityOf(job, begun.supportActivityId)),
      );
    } catch (reason) {
      failure = reason;
      console.error('The back end could not say whether to split the job:', describeFailure(reason));
    }
    const supportActivityId = activity?.id ?? begun.supportActivityId;
    this.written.update(written => (written.state === 'begun' ? { ...written, supportActivityId } : written));
    const canSplit = !!activity?.canSplit;
    this.steps.update('jobRecommendations', { isShown: canSplit });
    const { basic_social, basic_personal } = job.supportActivities ?? {};
    const hasServices = step === 'supportActivities' && (basic_social || basic_personal);
    if ((canSplit && step !== 'jobRecommendations') || hasServices) return this.navigateToNextStep(step);

    const [draft] = activity?.userDrafts.nodes ?? [];
    if (!draft) return this.overlays.tellFailure(failure);
    if (step === 'jobRecommendations' && job.has_split) {
      await this.overlays.busy('Loading...', () => this.passOnTracking(activity!.userDrafts.nodes, job));
      this.leave();
      await this.navController.navigateRoot(['/post-jobs/success'], {
        state: { supportActivityId },
        queryParamsHandling: 'preserve',
      });
      return;
    }
    await this.navigate(loadingPage);
    await pause(loadingMs);
    await this.navigate('/post-jobs/add-job/public/next-incomplete-step', { draftId: draft.id }, true);
  }

  /** The back end makes several drafts without what led to them, such as the session that needs a replacement. */
  private async passOnTracking(drafts: UserDraft[], job: PostJobObject): Promise<void> {
    if (!job.source && !job.origin && !job.scheduledEventDerivedUniqueId) return;
    for (const { id, kind, content } of drafts) {
      const kept = jsonRecord(content) as Partial<PostJobDraftContent>;
      const attributes = {
        id: Number(id),
        kind,
        content: JSON.stringify({ ...kept, jobObj: tracked({ ...kept.jobObj }, job) }),
      };
      try {
        await this.userDraftService.createUpdateDeleteUserDraft({ action: 'update', attributes });
      } catch (failure) {
        console.error('A draft does not know what led to it:', describeFailure(failure));
      }
    }
  }

  private keep(job: PostJobObject): void {
    if (this.written().state === 'none') return;
    this.written.update(written => ({ ...written, job }));
    this.saveDraft();
  }

  private saveDraft(): void {
    const { state, jobType, job } = this.written();
    if (state === 'draft' && job) this.draft.save(draftContentOf(job, jobType, this.steps.firstOpen()));
  }

  private keeperOf(jobType: JobType, id?: string): DraftKeeper {
    const outcome = {
      saved: () => {
        if (this.draft !== keeper) return;
        this.written.update(written => ({ ...written, draftId: keeper.id, isUnsaved: false }));
        this.isFailureTold = false;
        this.saves.next();
      },
      // Not at each pause in typing: once, and again when the person goes on.
      failed: (failure: unknown) => {
        if (this.draft !== keeper) return void this.overlays.tellFailure(failure);
        this.written.update(written => ({ ...written, isUnsaved: true }));
        if (!this.isFailureTold) void this.overlays.tellFailure(failure);
        this.isFailureTold = true;
      },
    };
    const kind = jobType === 'private' ? 'postedJobPrivate' : 'postedJobPublic';
    const keeper = new DraftKeeper(this.userDraftService, outcome, kind, id);
    return keeper;
  }

  private async navigate(address: string, queryParams: Params = {}, replaceUrl = false): Promise<void> {
    await this.navController.navigateForward([address], { queryParams, queryParamsHandling: 'merge', replaceUrl });
  }

  private dropPendingChanges(): void {
    clearTimeout(this.timer);
    this.pending = undefined;
  }

  /** The wizard as it is, for when its page loads anew. */
  private pack() {
    this.passPendingChanges();
    const written = this.written();
    if (written.state === 'none' || !this.router.url.startsWith(home)) return undefined;
    return { written, steps: [...this.steps.steps()] };
  }
}
