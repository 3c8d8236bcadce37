import { Component, DestroyRef, inject, type OnDestroy, type OnInit, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormGroup } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { getGraphQlError } from '@core/api';
import { injectOwnPage } from '@core/routes/own-page';
import { jobViewPath } from '@domains/jobs/job-view-path';
import { JobsService } from '@domains/jobs/jobs.service';
import { genderOption } from '@domains/post-jobs/post-job-draft';
import type { JobType, PostJobObject } from '@domains/post-jobs/post-job-object';
import { PostJobRequests } from '@domains/post-jobs/post-job-requests.service';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { fillUntouched } from '@shared/forms/fill-untouched';
import { StepFrame } from '@shared/step-frame/step-frame';
import { filter } from 'rxjs';
import { PostJobStepPage } from '../post-job-step.page';
import { preferencesForm, PreferencesSharedComponent } from '../sections/preferences-shared.component';
import { supportDetailsForm, SupportDetailsSharedComponent } from '../sections/support-details-shared.component';
import { postedJobObject } from './posted-job-object';

/** What a client can still change of a posted job. */
@Component({
  selector: 'app-edit-support-details-preferences',
  imports: [BannerComponent, HeadingComponent, PreferencesSharedComponent, StepFrame, SupportDetailsSharedComponent],
  template: `
    <app-step-frame
      holdsPhoneBack
      nextLabel="Continue"
      previousLabel="Cancel"
      start="/tabs/jobs/consumer"
      progress="1 of 2"
      [back]="leave"
      [title]="isPublic ? 'Edit your job' : 'Post to local workers'"
      (previous)="back()"
      (next)="continue()"
    >
      <zelvo-heading heading="h2" color="purple-500" class="ion-padding-horizontal"
        >Edit support details and preferences</zelvo-heading
      >
      @if (isPublic) {
        <zelvo-banner
          category="headed-callout"
          color="lilac-50"
          heading="What can I update?"
          headingStyle="h4"
          icon="zv-info-line"
        >
          <div class="content">
            <p>
              You can change everything about your job except the location, services, frequency, days and times, and
              gender preference.
            </p>
            <p>
              We’ve used your other selections to determine which workers we notify. If you need to change this
              information, cancel your existing job and post a new job.
            </p>
          </div>
        </zelvo-banner>
      }
      <app-support-details-shared [form]="form.controls.supportDetails" />
      @if (job()) {
        <app-preferences-shared [form]="form.controls.preferences" [isGenderFieldShown]="!isPublic" />
      }
    </app-step-frame>
  `,
  styles: `
    zelvo-heading {
      margin-block: 1.5rem 1rem;
    }
  `,
})
export class EditSupportDetailsPreferencesComponent extends PostJobStepPage implements OnInit, OnDestroy {
  private readonly requests = inject(PostJobRequests);
  private readonly jobsService = inject(JobsService);
  private readonly navController = inject(NavController);
  private readonly ownPage = injectOwnPage();
  private readonly destroyed = inject(DestroyRef);
  private readonly params = inject(ActivatedRoute).snapshot.params as { jobType: JobType; id: string };

  private readonly section = viewChild.required(SupportDetailsSharedComponent);
  readonly step = 'editDetails';
  protected readonly pageEvent = undefined;
  protected readonly isPublic = this.params.jobType === 'public';
  readonly form = new FormGroup({ preferences: preferencesForm(), supportDetails: supportDetailsForm() });
  protected readonly job = signal<PostJobObject | undefined>(undefined);

  async ngOnInit(): Promise<void> {
    await this.load();
    this.form.valueChanges
      .pipe(
        filter(() => this.isOpen()),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe(() => this.postJobsService.updateSoon(() => this.changed()));
  }

  override ionViewWillEnter(): void {
    this.showRefusals();
  }

  /** Whoever goes back without saving wanted no change. */
  ngOnDestroy(): void {
    if (this.isOpen()) this.postJobsService.leave();
  }

  /** "Cancel" says what it does, and a press on a back button may be a slip. */
  protected readonly leave = async (): Promise<void> => {
    if (!this.form.dirty || (await this.overlays.askToDiscard())) await this.back();
  };

  protected override back(): Promise<void> {
    return this.ownPage.leave('/tabs/jobs/consumer');
  }

  /** What could not be read is asked for again. */
  protected override async continue(): Promise<void> {
    if (!this.job()) await this.load();
    else if (await this.section().knowsParticipant()) await super.continue();
  }

  protected override isComplete(): boolean {
    this.form.markAllAsTouched();
    return this.form.valid;
  }

  protected override async moveOn(): Promise<void> {
    const { jobType, id } = this.params;
    this.postJobsService.edit(jobType, this.changed());
    await this.navController.navigateForward(`/post-jobs/edit-job/${jobType}/${id}/review-job?mode=edit`);
  }

  /** Whether the job in the wizard is the one of this page. */
  private isOpen(): boolean {
    return this.postJobsService.isEdited(this.params.id);
  }

  protected override controlOf(name: string): AbstractControl | null {
    const { supportDetails, preferences } = this.form.controls;
    return supportDetails.get(name) ?? preferences.get(name);
  }

  private async load(): Promise<void> {
    const job = this.isOpen() ? this.postJobsService.current().job : await this.getJobDetails();
    if (!job || this.destroyed.destroyed) return;
    this.fill(job);
    this.postJobsService.edit(this.params.jobType, job);
    this.showRefusals();
  }

  private fill(job: PostJobObject): void {
    const { title, jobDescription, consumerDescription, carerDescription, preferredWorker } = job;
    const { supportDetails, preferences } = this.form.controls;
    fillUntouched(supportDetails, {
      title: title ?? '',
      jobDescription: jobDescription ?? '',
      consumerDescription: consumerDescription ?? '',
    });
    const gender = genderOption(preferredWorker?.gender);
    fillUntouched(preferences, { carerDescription: carerDescription ?? '', gender });
    this.job.set(job);
  }

  private changed(): PostJobObject {
    const { supportDetails, preferences } = this.form.getRawValue();
    const { carerDescription, gender } = preferences;
    const preferredWorker = this.isPublic ? this.job()?.preferredWorker : { gender };
    return { ...this.job(), ...supportDetails, carerDescription, preferredWorker };
  }

  private async getJobDetails(): Promise<PostJobObject | undefined> {
    try {
      const [dailyLiving, personalCare, job] = await Promise.all([
        this.requests.getServiceCategories('daily_living'),
        this.requests.getServiceCategories('personal_care'),
        this.jobsService.getPostedJobDetailsById(this.params.id),
      ]);
      if (job && job.jobKind?.kind !== this.params.jobType) {
        // It was posted to local workers, and the browser's way back leads here still.
        await this.navController.navigateRoot(jobViewPath(job), { replaceUrl: true });
        return undefined;
      }
      const idsOf = (categories: { id: string }[]) => categories.map(({ id }) => id);
      return job
        ? postedJobObject(job, { dailyLiving: idsOf(dailyLiving), personalCare: idsOf(personalCare) })
        : undefined;
    } catch (failure) {
      await this.overlays.tellFailure(failure, { header: getGraphQlError(failure) });
      return undefined;
    }
  }
}
