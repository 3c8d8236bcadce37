import { Component, computed } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { StarRatingComponent } from '@shared/star-rating/star-rating.component';
import { EvaluationFrameComponent } from './evaluation-frame.component';
import { EvaluationModal } from './evaluation-modal';

/** How a month with a worker went. */
@Component({
  selector: 'app-monthly-evaluation-modal',
  imports: [
    EvaluationFrameComponent,
    HeadingComponent,
    InputComponent,
    IonCheckbox,
    IonTextarea,
    ReactiveFormsModule,
    StarRatingComponent,
  ],
  templateUrl: './monthly-evaluation-modal.component.html',
})
export class MonthlyEvaluationModalComponent extends EvaluationModal {
  protected readonly form = new FormGroup({
    onTimeScore: new FormControl<number | null>(null, Validators.required),
    taskCompletionScore: new FormControl<number | null>(null, Validators.required),
    otherFeedback: new FormControl<string | null>(null),
    optOutOfFutureNotifications: new FormControl(false, { nonNullable: true }),
  });
  protected readonly heading = computed(() =>
    this.assessment() ? `How are you going with ${this.workerName()}?` : 'Monthly evaluation',
  );

  protected async submit(): Promise<void> {
    if (!this.isComplete(this.form)) return;
    const { onTimeScore, taskCompletionScore, otherFeedback, optOutOfFutureNotifications } = this.form.getRawValue();
    const answers = {
      onTimeScore: onTimeScore! / 5,
      taskCompletionScore: taskCompletionScore! / 5,
      otherFeedback,
      scheduledSessions: 0,
    };
    await this.send(answers, optOutOfFutureNotifications);
  }
}
