import { Component, computed } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { dateText } from '@core/dates';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { InputComponent } from '@shared/input/input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { EvaluationFrameComponent } from './evaluation-frame.component';
import { EvaluationModal } from './evaluation-modal';
import { yesOrNo } from './yes-or-no';

const question = () => new FormControl<boolean | null>(null, Validators.required);

/** How one session went. */
@Component({
  selector: 'app-one-off-evaluation-modal',
  imports: [EvaluationFrameComponent, InputComponent, IonTextarea, RadioGroupComponent, ReactiveFormsModule],
  template: `
    <app-evaluation-frame [heading]="heading()" [period]="day()" (back)="evaluateLater()" (done)="submit()">
      @if (assessment()) {
        <p class="ion-margin">
          Your anonymous input helps your support worker using Zelvo improve their services and reliability.
        </p>
        <form [formGroup]="form">
          @for (question of questions(); track question.name) {
            <zelvo-input noBorder [label]="question.label">
              <zv-radio-group
                radioStyle="default-grid"
                valueField="value"
                [formControlName]="question.name"
                [options]="yesOrNo"
              />
              <p class="warn">Select an option.</p>
            </zelvo-input>
          }
          <zelvo-input label="Any other feedback? (optional)">
            <ion-textarea autoGrow autocapitalize="sentences" formControlName="otherFeedback" [rows]="4" />
          </zelvo-input>
        </form>
      }
    </app-evaluation-frame>
  `,
})
export class OneOffEvaluationModalComponent extends EvaluationModal {
  protected readonly yesOrNo = yesOrNo;
  protected readonly form = new FormGroup({
    isShowedUp: question(),
    isOnTime: question(),
    isTaskCompleted: question(),
    otherFeedback: new FormControl<string | null>(null),
  });
  protected readonly heading = computed(() =>
    this.assessment() ? `Evaluation for ${this.workerName()}?` : 'Session evaluation',
  );
  protected readonly day = computed(() => dateText(this.assessment()?.periodStartDate, 'evaluation'));
  protected readonly questions = computed(() => [
    { name: 'isShowedUp', label: `Did ${this.workerName()} show up for this session?` },
    { name: 'isOnTime', label: `Did ${this.workerName()} turn up on time or provided enough notice?` },
    { name: 'isTaskCompleted', label: 'Were agreed tasks completed at an acceptable standard?' },
  ]);

  protected async submit(): Promise<void> {
    if (this.isComplete(this.form)) await this.send({ ...this.form.getRawValue(), scheduledSessions: 0 });
  }
}
