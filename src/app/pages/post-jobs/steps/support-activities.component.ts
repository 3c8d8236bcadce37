import { Component, computed, inject, type OnInit, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { notice } from '@core/overlays/plain-alerts';
import { fillInFields } from '@core/overlays/texts';
import { injectOwnPage } from '@core/routes/own-page';
import { AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { EventTrackingEnum } from '@core/services/analytics/event-tracking-enum';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { PictureCheckboxComponent } from '@shared/picture-checkbox/picture-checkbox.component';
import { PostJobsDialogsService } from '@domains/post-jobs/post-jobs-dialogs.service';
import { JobPostFrameComponent } from '../frame/job-post-frame.component';
import { PostJobStepPage } from '../post-job-step.page';
import { supportActivities } from '../support-activities';

/** What kinds of support the job is about. */
@Component({
  selector: 'app-support-activities',
  imports: [IonIcon, InputComponent, JobPostFrameComponent, PictureCheckboxComponent],
  template: `
    <app-job-post-frame heading="Support activities" [step]="step" (previous)="back()" (next)="continue()">
      <zelvo-input noBorder class="warns-first" label="Which support services do you need?" [hasError]="isRefused()">
        <div role="group" aria-label="Which support services do you need?">
          @for (activity of activities; track activity.code) {
            <app-picture-checkbox
              hasBox
              [title]="activity.name"
              [picture]="activity.picture"
              [fill]="activity.fill"
              [ariaLabel]="activity.name + '.' + (activity.isQualified ? ' Qualifications verified.' : '')"
              [checked]="chosen().includes(activity.code)"
              (checkedChange)="choose(activity.code, $event)"
            >
              @if (activity.isQualified) {
                <span class="qualified"
                  ><ion-icon name="zv-shield-line" aria-hidden="true" /> Qualifications verified</span
                >
              }
            </app-picture-checkbox>
          }
        </div>
        <p class="warn">Select at least one support service.</p>
      </zelvo-input>
    </app-job-post-frame>
  `,
  styles: `
    zelvo-input {
      --zv-input-margin-top: 0;
    }
    .qualified {
      display: flex;
      gap: 0.375rem;
      margin-top: 0.25rem;
      font-size: min(1rem, 6vw); /* "Qualifications" stays whole */
    }
    ion-icon {
      flex: none;
      width: 1.25rem;
      height: 1lh;
    }
  `,
})
export class SupportActivitiesComponent extends PostJobStepPage implements OnInit {
  private readonly dialogs = inject(PostJobsDialogsService);
  private readonly ownPage = injectOwnPage();
  private readonly route = inject(ActivatedRoute);

  readonly step = 'supportActivities';
  protected readonly pageEvent = undefined;
  protected override readonly invalidAlert = notice('Error', fillInFields);

  protected readonly activities = supportActivities;
  private readonly isTouched = signal(false);
  protected readonly chosen = computed(() => {
    const chosen = this.postJobsService.postJobsObject().supportActivities ?? {};
    return supportActivities.map(({ code }) => code).filter(code => chosen[code]);
  });
  protected readonly isRefused = computed(() => this.isTouched() && !this.chosen().length);

  async ngOnInit(): Promise<void> {
    this.analytics.page('client_jobpost_support_activities', {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    // The chat has told of a private job already.
    if (this.postJobsService.current().jobType === 'private') return;
    const event_id = this.route.snapshot.queryParamMap.get('scheduledEventDerivedUniqueId');
    const isRenamed = await this.postJobsService.checkSeekerSegmentTrackingPlanFeatureFlag();
    this.analytics.track(
      isRenamed ? EventTrackingEnum.JOBPOST_STARTED : 'client_public_jobpost_started',
      isRenamed ? { job_type: 'public', event_id } : {},
      AnalyticsServicesNameEnum.SEGMENT_SERVICE,
    );
  }

  override ionViewWillEnter(): void {
    super.ionViewWillEnter();
    this.isTouched.set(false);
  }

  protected choose(code: string, isChosen: boolean): void {
    this.isTouched.set(true);
    const chosen = supportActivities.map(activity => [
      activity.code,
      activity.code === code ? isChosen : this.chosen().includes(activity.code),
    ]);
    this.postJobsService.updatePostJobsObject({ supportActivities: Object.fromEntries(chosen) });
  }

  protected override isComplete(): boolean {
    this.isTouched.set(true);
    return this.chosen().length > 0;
  }

  protected override moveOn(): Promise<void> {
    this.postJobsService.showSteps({
      dailyLivingSocialAndCommunity: this.chosen().includes('basic_social'),
      personalCare: this.chosen().includes('basic_personal'),
    });
    this.postJobsService.showDetailSteps();
    return super.moveOn();
  }

  /** Out of the wizard, to where the client chose what kind of job it is, or to the session that needs a replacement. */
  protected override async back(): Promise<void> {
    const { jobType } = this.postJobsService.current();
    const isReplacement = this.route.snapshot.queryParamMap.has('scheduledEventDerivedUniqueId');
    await this.ownPage.leave('/tabs/jobs/consumer');
    this.postJobsService.leave();
    if (jobType === 'private' || isReplacement) return;
    await this.dialogs.chooseJobType();
  }
}
