import { Component, computed, inject, DestroyRef } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { dateText } from '@core/dates';
import { SingleFlight } from '@core/util/single-flight';
import { InputComponent } from '@shared/input/input.component';
import { IonIcon } from '@shared/icons/icon.component';
import { NumericInputComponent } from '@shared/numeric-input/numeric-input.component';
import { EvaluationFrameComponent } from './evaluation-frame.component';
import { EvaluationModal } from './evaluation-modal';
import { periodOf, weekTitle } from './week-words';
import type { WeekDetails } from './weekly-evaluation-step2.component';

const wholeNumber = Validators.pattern(/^-?\d+$/);
/** Nobody has more sessions in a week; each number up to here is a choice of its own. */
const mostSessions = 100;

/** How the first or second week with a worker went: whether they came. */
@Component({
  selector: 'app-step1',
  imports: [EvaluationFrameComponent, InputComponent, IonIcon, NumericInputComponent, ReactiveFormsModule],
  templateUrl: './weekly-evaluation-modal.component.html',
  styleUrl: './weekly-evaluation-modal.component.scss',
})
export class WeeklyEvaluationModalComponent extends EvaluationModal {
  protected override readonly assessment = this.assessmentService.assessmentData;
  private readonly submitting = new SingleFlight();
  protected readonly form = new FormGroup({
    scheduledSessions: new FormControl<number | null>(null, [Validators.required, wholeNumber, Validators.min(0)]),
    noShows: new FormControl<number | null>(null, [
      Validators.required,
      wholeNumber,
      Validators.min(0),
      Validators.max(0),
    ]),
  });
  private readonly scheduledSessions = toSignal(this.form.controls.scheduledSessions.valueChanges);
  protected readonly isUnneeded = computed(() => this.scheduledSessions() === 0);
  protected readonly heading = computed(() => weekTitle(this.assessment()));
  protected readonly period = computed(() => periodOf(this.assessment()));
  protected readonly start = computed(() => dateText(this.assessment()?.periodStartDate, 'evaluation'));
  protected readonly end = computed(() => dateText(this.assessment()?.periodEndDate, 'evaluation'));

  constructor() {
    super();
    this.assessment.set(undefined);
    inject(DestroyRef).onDestroy(() => this.assessment.set(undefined));
    const { scheduledSessions, noShows } = this.form.controls;
    scheduledSessions.valueChanges.pipe(takeUntilDestroyed()).subscribe(sessions => this.limitNoShows(sessions));
    noShows.valueChanges.pipe(takeUntilDestroyed()).subscribe(missed => {
      const least = scheduledSessions.value && scheduledSessions.value > 0 ? (missed ?? 0) : 0;
      scheduledSessions.setValidators([Validators.required, wholeNumber, Validators.min(least)]);
      scheduledSessions.updateValueAndValidity({ emitEvent: false });
    });
  }

  protected sessionsProblem(): string {
    const { scheduledSessions, noShows } = this.form.controls;
    if (!scheduledSessions.showError()) return '';
    if (!scheduledSessions.hasError('min')) return 'Please enter a value';
    return (noShows.value ?? 0) > 0 ? "Value can't be less than number of no-shows." : "Value can't be less than 0.";
  }

  protected noShowsProblem(): string {
    const { noShows } = this.form.controls;
    if (!noShows.showError()) return '';
    if (noShows.hasError('min')) return "Value can't be less than 0.";
    return noShows.hasError('max') ? "Value can't be more than number of sessions." : 'Please enter a value';
  }

  protected submit(): Promise<void> {
    return this.submitting.run(async () => {
      if (!this.isComplete(this.form)) return;
      const { scheduledSessions, noShows } = this.form.getRawValue();
      if (!scheduledSessions) return this.send({ scheduledSessions: 0 });
      const details = await this.askDetails(scheduledSessions, noShows ?? 0);
      if (details) await this.send({ scheduledSessions, noShows, ...details });
    });
  }

  private limitNoShows(sessions: number | null): void {
    const { noShows } = this.form.controls;
    if (sessions === 0) noShows.setValue(null);
    const most = Math.max(0, sessions ?? 0);
    noShows.setValidators(
      sessions === 0 ? null : [Validators.required, wholeNumber, Validators.min(0), Validators.max(most)],
    );
    noShows.updateValueAndValidity({ emitEvent: false });
  }

  /** Nothing when the client comes back from there. */
  private async askDetails(scheduledSessions: number, noShows: number): Promise<WeekDetails | undefined> {
    const { WeeklyEvaluationStep2Component } = await import('./weekly-evaluation-step2.component');
    const most = Math.min(scheduledSessions - noShows, mostSessions);
    const modal = await this.overlays.modal({
      component: WeeklyEvaluationStep2Component,
      componentProps: {
        lateOrNoSessions: Array.from({ length: most + 1 }, (_, id) => ({ id, name: `${id}` })),
        assessmentValue: { scheduledSessions, noShows },
      },
      cssClass: 'fullpage-modal',
    });
    return (await modal.closed).data;
  }
}
