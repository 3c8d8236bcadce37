import { Component, ElementRef, viewChild } from '@angular/core';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import {
  checkPreferredDays,
  estimatedHours,
  frequencies,
  requiredWhileOngoing,
  schedulings,
  sessionsPerWeek,
  startDate,
} from '@components/jobs/job-timing-rules';
import { now } from '@core/dates';
import { injectIntoSight } from '@core/util/into-sight';
import { type PostJobObject, weekDaysOptions } from '@domains/post-jobs/post-job-object';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { DateComponent } from '@shared/date-fields/date.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { NumericInputComponent } from '@shared/numeric-input/numeric-input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { dayForm, type DayForm } from '@shared/week-times/week-times';
import { WeekTimesComponent } from '@shared/week-times/week-times.component';
import { JobPostFrameComponent } from '../frame/job-post-frame.component';
import { PostJobFormPage } from '../post-job-step.page';

/** How often and how long support is wanted, from when on, and on which days. */
@Component({
  selector: 'app-frequency-dates-and-times',
  imports: [
    DateComponent,
    HeadingComponent,
    InputComponent,
    IonTextarea,
    JobPostFrameComponent,
    NumericInputComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    WeekTimesComponent,
  ],
  templateUrl: './frequency-dates-and-times.component.html',
  styleUrl: './frequency-dates-and-times.component.scss',
})
export class FrequencyDatesAndTimesComponent extends PostJobFormPage {
  private readonly bringIntoSight = injectIntoSight();
  private readonly startDate = viewChild('startDate', { read: ElementRef<HTMLElement> });
  private readonly days = viewChild<ElementRef<HTMLElement>>('days');

  readonly step = 'frequencyDatesAndTimes';
  protected readonly pageEvent = 'client_jobpost_timings';
  protected override readonly refusalsShown = 1;
  protected override readonly showsRefusalsAtOnce = false;

  protected readonly frequencies = frequencies;
  protected readonly starts = [
    { id: 'asap', name: 'As soon as possible' },
    { id: 'specificDate', name: 'From a specific date' },
  ];
  protected readonly schedulings = schedulings;
  protected readonly years = [now().year, now().year + 1];

  readonly form = this.fb.group({
    frequency: [null as string | null, Validators.required],
    supportSessionsPerWeek: [null as number | null, sessionsPerWeek],
    estimatedHoursPerWeek: [null as number | null, estimatedHours],
    supportStart: [null as PostJobObject['supportStart'], requiredWhileOngoing],
    supportStartDate: ['', startDate('supportStart')],
    scheduling: [null as string | null, Validators.required],
    jobSessions: this.fb.group<Record<string, DayForm>>(
      Object.fromEntries(weekDaysOptions.map(({ name }) => [name, dayForm()])),
    ),
    timingDescription: [''],
  });
  protected readonly week = this.form.controls.jobSessions;

  protected onChangeFrequency(): void {
    const { supportSessionsPerWeek, supportStart, supportStartDate } = this.form.controls;
    for (const control of [supportSessionsPerWeek, supportStart, supportStartDate]) control.reset();
  }

  protected onChangeSupportStart(): void {
    this.form.controls.supportStartDate.reset();
    this.bringIntoSight(() => this.startDate()?.nativeElement);
  }

  protected onChangeScheduling(): void {
    if (this.form.value.scheduling === 'flexible') this.fillWeek({});
    this.bringIntoSight(() => this.days()?.nativeElement.querySelector('fieldset'));
  }

  protected fill(job: PostJobObject): void {
    this.fillWeek(job.jobSessions ?? {});
    this.form.reset({
      ...this.form.getRawValue(),
      frequency: job.frequency ?? null,
      supportSessionsPerWeek: job.supportSessionsPerWeek ?? null,
      estimatedHoursPerWeek: job.estimatedHoursPerWeek ?? null,
      supportStart: job.supportStart ?? null,
      supportStartDate: job.supportStartDate ?? '',
      scheduling: job.scheduling ?? null,
      timingDescription: job.timingDescription ?? '',
    });
    // Some rules look at other answers, which were still empty.
    for (const control of Object.values(this.form.controls)) control.updateValueAndValidity();
  }

  protected answers(): PostJobObject {
    return this.form.getRawValue();
  }

  protected override isComplete(): boolean {
    if (this.form.value.scheduling === 'specific') checkPreferredDays(this.week);
    return super.isComplete();
  }

  private fillWeek(sessions: NonNullable<PostJobObject['jobSessions']>): void {
    for (const { name } of weekDaysOptions) this.week.setControl(name, dayForm(sessions[name]?.timeSlots));
  }
}
