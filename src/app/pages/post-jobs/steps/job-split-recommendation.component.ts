import { Component, computed } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { serviceName } from '@domains/post-jobs/basic-service-names';
import { BannerComponent } from '@shared/banner/banner.component';
import { writeQuietly } from '@shared/forms/value-accessor';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { JobPostFrameComponent } from '../frame/job-post-frame.component';
import { PostJobStepPage } from '../post-job-step.page';
import { supportActivities } from '../support-activities';

const numbers = ['', 'one', 'two', 'three', 'four'];

/** Whether the chosen kinds of support become one job or several. */
@Component({
  selector: 'app-job-split-recommendation',
  imports: [
    BannerComponent,
    HeadingComponent,
    IonIcon,
    JobPostFrameComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './job-split-recommendation.component.html',
  styleUrl: './job-split-recommendation.component.scss',
})
export class JobSplitRecommendationComponent extends PostJobStepPage {
  readonly step = 'jobRecommendations';
  protected readonly pageEvent = undefined;
  protected readonly has_split = new FormControl(true);

  private readonly job = this.postJobsService.postJobsObject;
  protected readonly isSplit = computed(() => this.job().has_split !== false);
  private readonly activities = computed(() =>
    supportActivities.filter(({ code }) => this.job().supportActivities?.[code]),
  );
  protected readonly options = computed(() => {
    const count = this.activities().length;
    return [
      { id: true, name: `Yes, create ${numbers[count] || count} jobs (recommended)` },
      { id: false, name: 'No, create one job' },
    ];
  });
  protected readonly jobs = computed(() => {
    const jobs = this.activities().map(({ code, name }, index) => ({
      heading: `Job ${index + 1}`,
      title: name,
      services: this.servicesOf(code, name),
    }));
    if (this.isSplit()) return jobs;
    const title = jobs.map(({ title }) => title).join(' + ');
    return [{ heading: 'Job', title, services: jobs.flatMap(({ services }) => services) }];
  });

  /** Who only reads on has agreed. */
  override ionViewWillEnter(): void {
    super.ionViewWillEnter();
    writeQuietly(() => this.has_split.setValue(true));
    this.updateChoice(true);
  }

  protected updateChoice(has_split = !!this.has_split.value): void {
    this.postJobsService.updatePostJobsObject({ has_split });
  }

  private servicesOf(code: string, name: string): string[] {
    const { dailyLivingSocialCommunityServices, personalCareServices } = this.job();
    if (code === 'basic_social') return (dailyLivingSocialCommunityServices ?? []).map(serviceName);
    if (code === 'basic_personal') return (personalCareServices ?? []).map(serviceName);
    return [`${name} services`];
  }
}
