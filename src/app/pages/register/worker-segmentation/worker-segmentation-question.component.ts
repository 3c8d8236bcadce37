import { Component, inject, signal, viewChild } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import type { AnswerOption } from '../register-user';
import { WorkerSegmentationReasonsService } from './worker-segmentation-reasons.service';

/** Asks a new worker for the main reason to join, then for the next. Only analytics learns the answers. */
@Component({
  selector: 'app-worker-segmentation-question',
  imports: [ButtonComponent, DialogFrameComponent, InputComponent, RadioGroupComponent, ReactiveFormsModule],
  templateUrl: './worker-segmentation-question.component.html',
})
export class WorkerSegmentationQuestionComponent {
  private readonly analytics = inject(AnalyticsService);
  private readonly closeModal = injectCloseOwnModal();
  private readonly frame = viewChild.required(DialogFrameComponent);
  private readonly submitStep = injectSubmitStep();

  protected readonly step = signal<'primaryReason' | 'secondaryReason'>('primaryReason');
  protected readonly primaryReasonOptions = inject(WorkerSegmentationReasonsService).workerSegmentationReasonOptions;
  protected readonly spSegmentationForm = inject(FormBuilder).group({
    primaryReason: [null as AnswerOption | null, Validators.required],
    secondaryReason: [null as AnswerOption | null, Validators.required],
  });

  protected get secondaryReasonOptions(): AnswerOption[] {
    return this.primaryReasonOptions.filter(({ id }) => id !== this.spSegmentationForm.value.primaryReason?.id);
  }

  protected continue(): Promise<void> {
    const answer = this.spSegmentationForm.controls[this.step()];
    answer.markAsTouched();
    return this.submitStep({ check: () => answer.valid, then: () => this.nextStep() });
  }

  protected skip(): void {
    void this.closeModal();
  }

  private nextStep(): void {
    if (this.step() === 'secondaryReason') return this.complete();
    this.step.set('secondaryReason');
    void this.frame().scrollToTop();
  }

  private complete(): void {
    const { primaryReason, secondaryReason } = this.spSegmentationForm.value;
    const properties = {
      primaryReason: primaryReason?.id,
      secondaryReason: secondaryReason?.id,
      userType: 'SP',
      step: 'segmentation',
    };
    this.analytics.track('Signup Step Completed', properties, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
    void this.closeModal();
  }
}
