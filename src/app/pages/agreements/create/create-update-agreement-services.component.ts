import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import type { OpenJob } from '@domains/clients/consumers.service';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { AgreementJobSelectionFormComponent } from '../forms/agreement-job-selection-form.component';
import { AgreementSupportServicesFormComponent } from '../forms/agreement-support-services-form.component';
import { AgreementTravelFormComponent, type TravelValue } from '../offer/travel/agreement-travel-form.component';
import { CreateUpdateAgreementService, type NewAgreement } from './create-update-agreement.service';

/** For which job the agreement is, what the worker will do, and the travel. */
@Component({
  selector: 'app-create-update-agreement-services',
  imports: [
    AgreementJobSelectionFormComponent,
    AgreementSupportServicesFormComponent,
    AgreementTravelFormComponent,
    UserAvatarGqlComponent,
  ],
  template: `
    @let client = start().otherUser;
    <div class="client">
      <user-avatar-gql [avatar]="client.avatar" [name]="client.displayName" />
      <div>
        <strong>{{ client.displayName }}</strong>
        <div>{{ client.profile?.typeOfCare }}</div>
      </div>
    </div>
    @if (jobs().length) {
      <app-agreement-job-selection-form
        [jobs]="jobs()"
        [selectedJob]="job()"
        (valueChange)="jobSelectionChanged($event)"
      />
    }
    <app-agreement-support-services-form
      [agreedService]="agreedService()"
      [hasSubmitted]="hasSubmitted()"
      (valueChange)="agreedServiceChanged($event)"
    />
    <app-agreement-travel-form [agreement]="start()" (valueChange)="travelRateChanged($event)" />
  `,
  styles: `
    .client {
      display: flex;
      gap: 0.75rem;
      align-items: center;
      margin-block: 0.5rem 1rem;
    }
  `,
})
export class CreateUpdateAgreementServicesComponent implements OnInit {
  private readonly createUpdateAgreementService = inject(CreateUpdateAgreementService);

  readonly jobs = input<OpenJob[]>([]);
  /** The worker wants to go on: what is missing shows. */
  readonly hasSubmitted = input(false);

  /** As the step found it. */
  protected readonly start = signal<NewAgreement>(this.createUpdateAgreementService.agreementData()!);
  protected readonly job = signal<OpenJob | null>(null);
  protected readonly agreedService = signal('');
  private readonly isTravelWrong = signal(false);
  readonly completed = computed(() => !!this.agreedService().trim() && !this.isTravelWrong());

  ngOnInit(): void {
    this.jobSelectionChanged(this.jobs()[0] ?? null);
  }

  /** The description of the job is a first text for the agreement. */
  protected jobSelectionChanged(job: OpenJob | null): void {
    this.job.set(job);
    this.createUpdateAgreementService.updateAgreementData({ job });
    this.agreedServiceChanged(job?.jobDescription ?? '');
  }

  protected agreedServiceChanged(agreedService: string): void {
    this.agreedService.set(agreedService);
    this.createUpdateAgreementService.updateAgreementData({ agreedService });
  }

  protected travelRateChanged({ includeTravelRate, perKmTravelRate, perKmTravelRateErrors }: TravelValue): void {
    this.isTravelWrong.set(!!perKmTravelRateErrors);
    this.createUpdateAgreementService.updateAgreementData({
      travelExpenseFlag: includeTravelRate,
      perKmRateDollars: perKmTravelRate,
    });
  }
}
