import { computed, Directive, inject, input, type OnInit, signal, type WritableSignal } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { type Assessment, AssessmentService } from '@domains/assessments/assessment.service';
import type { UpdateCarerReliabilityAssessmentInput } from '@core/api/schema.generated';
import { OverlaysService } from '@core/overlays/overlays.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { notice } from '@core/overlays/plain-alerts';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { injectShowFirstError } from '@shared/forms/show-first-error';

/** How each evaluation of a worker loads, is sent, is put off and ends. */
@Directive()
export abstract class EvaluationModal implements OnInit {
  protected readonly overlays = inject(OverlaysService);
  protected readonly closeModal = injectCloseOwnModal();
  protected readonly assessmentService = inject(AssessmentService);
  private readonly showFirstError = injectShowFirstError();
  private readonly flight = new SingleFlight();

  readonly assessmentId = input.required<string | number>();

  protected readonly assessment: WritableSignal<Assessment | undefined> = signal(undefined);
  protected readonly workerName = computed(() => this.assessment()?.agreement?.otherUser.firstName ?? '');

  ngOnInit(): void {
    void this.load();
  }

  private async load(): Promise<void> {
    try {
      const assessment = await this.overlays.busy('Loading...', () =>
        this.assessmentService.getReliabilityAssessmentData(`${this.assessmentId()}`),
      );
      if (!assessment?.agreement) throw new Error('There is no such evaluation');
      this.assessment.set(assessment);
    } catch (failure) {
      await this.overlays.tellFailure(failure, actionFailed);
    }
  }

  /** Puts the evaluation off, or all of them for good. */
  protected evaluateLater(): Promise<void> {
    return this.flight.run(async () => {
      const { CancelEvaluationConfirmationModalComponent } =
        await import('./cancel-evaluation-confirmation-modal.component');
      const modal = await this.overlays.modal({
        component: CancelEvaluationConfirmationModalComponent,
        componentProps: { workerName: this.workerName() },
        cssClass: 'fullpage-modal',
      });
      const { data } = await modal.closed;
      if (data) await this.closeModal();
    });
  }

  /** Without questions there is nothing to answer: they are fetched again. */
  protected isComplete(form: FormGroup): boolean {
    if (!this.assessment()) {
      void this.load();
      return false;
    }
    form.markAllAsTouched();
    if (form.invalid) this.showFirstError();
    return form.valid;
  }

  protected send(
    carerReliabilityAttributes: UpdateCarerReliabilityAssessmentInput['carerReliabilityAttributes'],
    isOptingOut = false,
  ): Promise<void> {
    return this.flight.run(async () => {
      const answers = { id: `${this.assessmentId()}`, carerReliabilityAttributes };
      try {
        const taken = await this.overlays.busy('Loading...', () =>
          this.assessmentService.postCarerReliabilityFeedback(answers, isOptingOut),
        );
        if (!taken) throw new Error('The evaluation was not taken');
      } catch (failure) {
        return this.overlays.tellFailure(failure, actionFailed);
      }
      await this.overlays.alert(notice('Success', 'Your evaluation has been submitted'));
      await this.closeModal();
    });
  }
}
