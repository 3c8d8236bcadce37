/*
 * Lets the worker pick one of the client's jobs, then opens the second step in a modal with an
 * agreement built for that job. Each picked job has its own draft, kept here, so going back and
 * choosing again does not lose or mix entries. When the second step closes with a sent offer, this
 * modal closes with the same data; otherwise it stays open.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import type { OfferedAgreement, SentOffer } from '@domains/agreements/offer';
import type { OpenJob } from '@domains/clients/consumers.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { AgreementJobSelectionFormComponent } from '../forms/agreement-job-selection-form.component';
import { AgreementFormStep2Component } from './agreement-form-step2.component';
import { OfferFrameComponent } from './frame/offer-frame.component';
import { OfferDraft } from './offer-draft';

/** To which of the client's jobs an offer belongs. Closes with the agreement once that was sent. */
@Component({
  selector: 'app-agreement-form-step1',
  imports: [AgreementJobSelectionFormComponent, ButtonComponent, OfferFrameComponent],
  template: `
    <app-offer-frame
      heading="Offer a new agreement"
      [client]="client()"
      [isChanged]="isChanged()"
      [status]="workerStatus()"
    >
      @if (jobs().length) {
        <app-agreement-job-selection-form
          [jobs]="jobs()"
          [selectedJob]="selectedJob()"
          (valueChange)="selectedJob.set($event)"
        />
      }
      <div class="buttons">
        <zelvo-button ariaLabel="Proceed to next step 2" expand="block" size="large" (onClick)="jobSelected()"
          >Next</zelvo-button
        >
      </div>
    </app-offer-frame>
  `,
})
export class AgreementFormStep1Component {
  private readonly overlays = inject(OverlaysService);
  readonly closeModal = injectCloseOwnModal<SentOffer>();
  private readonly flight = new SingleFlight();

  readonly agreement = input.required<OfferedAgreement>();
  readonly jobs = input<OpenJob[]>([]);

  /**
   * Client and worker status are read from the first job, on the footing that the listed jobs
   * belong to one client. With no jobs both are undefined.
   */
  protected readonly client = computed(() => this.jobs()[0]?.client);
  protected readonly workerStatus = computed(() => this.jobs()[0]?.status?.workerStatus);
  /** Null for a job that is not listed. */
  protected readonly selectedJob = linkedSignal<OpenJob | null>(() => this.jobs()[0] ?? null);

  /** By job, since each describes another service. */
  private readonly drafts = new Map<OpenJob | null, OfferDraft>();
  /**
   * A plain function, not a computed: the map is no signal, so a computed would not notice a draft
   * being added to it.
   */
  protected readonly isChanged = () => [...this.drafts.values()].some(draft => draft.isChanged());

  protected jobSelected(): Promise<void> {
    return this.flight.run(async () => {
      const job = this.selectedJob();
      // The job and its description come after the spread and so replace what the agreement input
      // holds. With no job chosen, the service text starts as ''.
      const agreement: OfferedAgreement = { ...this.agreement(), job, agreedService: job?.jobDescription ?? '' };
      // Looked up by object identity: the same job object finds its earlier draft, while a
      // reloaded list with new objects starts afresh. The draft is stored before the modal opens,
      // so entries survive when the worker comes back without sending.
      const draft = this.drafts.get(job) ?? new OfferDraft();
      this.drafts.set(job, draft);
      const next = await this.overlays.modal({
        component: AgreementFormStep2Component,
        componentProps: { agreement, draft },
        cssClass: 'fullpage-modal',
      });
      // Without data the second step was left unsent, and this one stays open for another choice.
      const { data } = await next.closed;
      if (data) await this.closeModal(data);
    });
  }
}
