import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { AssessmentService } from '@domains/assessments/assessment.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent, type RadioOption } from '@shared/radio-group/radio-group.component';
import { EvaluationFrameComponent } from './evaluation-frame.component';
import { periodOf, weekTitle } from './week-words';
import { yesOrNo } from './yes-or-no';

export interface WeekDetails {
  isOnTime: boolean;
  lateArrivals: number;
  incompleteTasks: number;
  otherFeedback: string;
}

/** How the week's sessions went, when the worker came. */
@Component({
  selector: 'app-step2',
  imports: [EvaluationFrameComponent, InputComponent, IonTextarea, RadioGroupComponent, ReactiveFormsModule],
  templateUrl: './weekly-evaluation-step2.component.html',
})
export class WeeklyEvaluationStep2Component {
  readonly closeModal = injectCloseOwnModal<WeekDetails>();

  readonly lateOrNoSessions = input<RadioOption[]>([]);
  readonly assessmentValue = input<{ scheduledSessions: number; noShows: number }>();

  protected readonly yesOrNo = yesOrNo;
  protected readonly form = new FormGroup({
    isOnTime: new FormControl(true, { nonNullable: true }),
    lateArrivals: new FormControl<number | null>(null),
    incompleteTasks: new FormControl<number | null>(null),
    otherFeedback: new FormControl('', { nonNullable: true }),
  });
  protected readonly isOnTime = toSignal(this.form.controls.isOnTime.valueChanges, { initialValue: true });
  protected readonly hasMissedAll = computed(() => {
    const value = this.assessmentValue();
    return value?.scheduledSessions === value?.noShows;
  });
  private readonly assessment = inject(AssessmentService).assessmentData;
  protected readonly heading = computed(() => weekTitle(this.assessment()));
  protected readonly period = computed(() => periodOf(this.assessment()));
  protected readonly workerName = computed(() => this.assessment()?.agreement?.otherUser.firstName ?? '');

  protected async submit(): Promise<void> {
    const { isOnTime, lateArrivals, incompleteTasks, otherFeedback } = this.form.getRawValue();
    const details: WeekDetails = {
      isOnTime,
      // A number chosen before the answer changed back counts no more.
      lateArrivals: isOnTime ? 0 : (lateArrivals ?? 0),
      incompleteTasks: incompleteTasks ?? 0,
      otherFeedback,
    };
    await this.closeModal(details);
  }
}
