import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { PostJobRequests } from '@domains/post-jobs/post-job-requests.service';
import { BannerComponent } from '@shared/banner/banner.component';
import { InputComponent } from '@shared/input/input.component';
import type { ServiceDefinition } from '@shared/worker-services/service-definitions';
import { WorkerServicesComponent } from '@shared/worker-services/worker-services.component';
import { JobPostFrameComponent } from '../frame/job-post-frame.component';
import { PostJobStepPage } from '../post-job-step.page';

const kinds = {
  daily_living: {
    step: 'dailyLivingSocialAndCommunity',
    field: 'dailyLivingSocialCommunityServices',
    heading: 'Daily living, social and community activities',
    question: 'What specific daily living, social and community activities would you need?',
    notSure: 'basic_not_sure_daily',
    pageEvent: 'client_jobpost_services_socialsupport',
  },
  personal_care: {
    step: 'personalCare',
    field: 'personalCareServices',
    heading: 'Personal care',
    question: 'What personal care activities do you want to include?',
    notSure: 'basic_not_sure_personal',
    pageEvent: 'client_jobpost_services_personalcare',
  },
} as const;

/** The services of one kind of support. */
@Component({
  selector: 'app-services',
  imports: [BannerComponent, InputComponent, JobPostFrameComponent, WorkerServicesComponent],
  template: `
    <app-job-post-frame [heading]="kind.heading" [step]="step" (previous)="back()" (next)="continue()">
      <zelvo-input noBorder class="warns-first" [label]="kind.question" [hasError]="isRefused()">
        @if (services().length) {
          <app-worker-services
            role="group"
            [attr.aria-label]="kind.question"
            [services]="services()"
            [selectedServices]="picked()"
            (updatedWorkerServices)="updateServices($event)"
          />
        }
        <p class="warn">Select at least one service.</p>
      </zelvo-input>
      <zelvo-banner
        category="headed-callout"
        heading="Want to provide more details?"
        headingStyle="h4"
        icon="zv-info-line"
        color="cream-50"
      >
        <p class="content">
          You can provide more information in the ‘Support details’ section and discuss your requirements with workers
          once you've started conversations.
        </p>
      </zelvo-banner>
    </app-job-post-frame>
  `,
  styles: `
    zelvo-input {
      --zv-input-margin-top: 0;
    }
  `,
})
export class ServicesComponent extends PostJobStepPage {
  private readonly requests = inject(PostJobRequests);
  private readonly category = inject(ActivatedRoute).snapshot.data['isPersonalCareService']
    ? 'personal_care'
    : 'daily_living';

  protected readonly kind = kinds[this.category];
  readonly step = this.kind.step;
  protected readonly pageEvent = this.kind.pageEvent;

  protected readonly services = signal<ServiceDefinition[]>([]);
  /** A list of its own each time: the ticks write into it. */
  protected readonly picked = computed(() => [...(this.postJobsService.postJobsObject()[this.kind.field] ?? [])]);
  private readonly isTouched = signal(false);
  protected readonly isRefused = computed(() => this.isTouched() && !this.picked().length);

  override ionViewWillEnter(): void {
    super.ionViewWillEnter();
    this.isTouched.set(false);
    if (!this.services().length) void this.loadServices();
  }

  /** Whoever isn't sure picks no service, and who picks one is sure. What was picked last counts. */
  protected updateServices(ids: string[]): void {
    const { notSure, field } = this.kind;
    const isSure = ids[0] === notSure && ids.length > 1;
    const services = isSure ? ids.slice(1) : ids.includes(notSure) ? [notSure] : ids;
    this.isTouched.set(true);
    this.postJobsService.updatePostJobsObject({ [field]: [...services] });
  }

  /** Services that could not be loaded are asked for again. */
  protected override continue(): Promise<void> {
    return this.services().length ? super.continue() : this.loadServices();
  }

  protected override isComplete(): boolean {
    this.isTouched.set(true);
    return this.picked().length > 0;
  }

  protected override moveOn(): Promise<void> {
    this.postJobsService.showDetailSteps();
    return super.moveOn();
  }

  private async loadServices(): Promise<void> {
    try {
      const categories = await this.requests.getServiceCategories(this.category);
      this.services.set(
        categories.map(({ id, title, isImportant, details }) => ({
          id,
          name: title,
          isImportant: !!isImportant,
          information: { definition: details ?? '' },
        })),
      );
    } catch (failure) {
      await this.overlays.tellFailure(failure);
    }
  }
}
