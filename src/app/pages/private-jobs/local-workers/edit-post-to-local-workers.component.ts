import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { JobTextComponent } from '@components/jobs/job-text.component';
import {
  checkPreferredDays,
  estimatedHours,
  frequencies,
  requiredWhileOngoing,
  schedulings,
  sessionsPerWeek,
  startDate,
} from '@components/jobs/job-timing-rules';
import { AccountService } from '@core/account/account.service';
import { asWritten, dateText, fromTwentyFourHours, now, toTwentyFourHours } from '@core/dates';
import { isClientTheSelectedParticipant } from '@domains/jobs/greeting';
import { invalidJob } from '@domains/jobs/job-notices';
import { groupSessions, type JobSession } from '@domains/jobs/job-sessions';
import { JobsService, type PrivateJob } from '@domains/jobs/jobs.service';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { OverlaysService } from '@core/overlays/overlays.service';
import { toTitleCase } from '@core/util/title-case';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { NavController } from '@ionic/angular/nav-controller';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { DateComponent } from '@shared/date-fields/date.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { InputComponent } from '@shared/input/input.component';
import { NumericInputComponent } from '@shared/numeric-input/numeric-input.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { injectSubmitStep } from '@shared/step-frame/submit-step';
import { dayForm, type DayForm } from '@shared/week-times/week-times';
import { WeekTimesComponent } from '@shared/week-times/week-times.component';
import { JobForLocalWorkers } from './job-for-local-workers';

/** Corrects a private job before all workers nearby can read it. */
@Component({
  selector: 'app-edit-post-to-local-workers',
  imports: [
    BannerComponent,
    ButtonComponent,
    DateComponent,
    DialogFrameComponent,
    HeadingComponent,
    InputComponent,
    IonTextarea,
    JobTextComponent,
    NumericInputComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    WeekTimesComponent,
  ],
  templateUrl: './edit-post-to-local-workers.component.html',
  styles: `
    :host {
      display: contents;
    }
    zelvo-heading:not(.first) {
      margin-block: 1.5rem 0;
    }
    .start-date {
      margin-top: -0.75rem;
    }
  `,
})
export class EditPostToLocalWorkersComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly jobsService = inject(JobsService);
  private readonly accountService = inject(AccountService);
  private readonly navController = inject(NavController);
  private readonly closeModal = injectCloseOwnModal();
  private readonly submitStep = injectSubmitStep();

  protected readonly frequencies = frequencies;
  protected readonly starts = [
    { id: 'soon', name: 'As soon as possible' },
    { id: 'specificDate', name: 'From a specific date' },
  ];
  protected readonly schedulings = schedulings;
  protected readonly years = [now().year, now().year + 1];

  private readonly held = inject(JobForLocalWorkers).job;
  private readonly job = this.held()!;
  readonly form = this.formOf(this.job);
  protected readonly week = this.form.controls.jobSessions;
  protected readonly value = toSignal(this.form.valueChanges, { initialValue: this.form.value });
  protected readonly person = isClientTheSelectedParticipant(this.accountService.user, this.job.participant)
    ? 'you'
    : toTitleCase(this.job.participant?.firstName ?? '');

  protected onChangeFrequency(): void {
    const { frequency, supportSessionsPerWeek, supportToStart } = this.form.controls;
    if (frequency.value !== 'ongoing') {
      supportSessionsPerWeek.setValue(null);
      supportToStart.setValue(null);
    }
    supportSessionsPerWeek.updateValueAndValidity();
    supportToStart.updateValueAndValidity();
    this.onChangeStart();
  }

  protected onChangeStart(): void {
    const { supportToStart, supportStartDate } = this.form.controls;
    if (supportToStart.value !== 'specificDate') supportStartDate.setValue('');
    supportStartDate.updateValueAndValidity();
  }

  protected onChangeScheduling(): void {
    if (this.form.value.scheduling !== 'flexible') return;
    for (const day of Object.keys(this.week.controls)) this.week.setControl(day, dayForm());
  }

  protected review(): Promise<void> {
    return this.submitStep({
      check: () => this.isComplete(),
      incomplete: () => this.overlays.alert(invalidJob),
      then: async () => {
        this.held.set({ ...this.job, ...this.answers() });
        await this.closeModal();
        await this.navController.navigateForward('private-jobs/create/reviewPostToLocalWorker');
      },
    });
  }

  private isComplete(): boolean {
    if (this.form.value.scheduling === 'specific') checkPreferredDays(this.week);
    this.form.markAllAsTouched();
    return this.form.valid;
  }

  private formOf(job: PrivateJob) {
    const fb = inject(NonNullableFormBuilder);
    const startTime = job.timestamps?.startTime;
    const isOngoing = job.frequency === 'ongoing';
    const slots = groupSessions(job.jobSessions);
    const week = this.jobsService.weekDaysOptions.map(({ day }) => {
      const times = slots[day]?.map(({ period }) => ({
        startTime: fromTwentyFourHours(period?.startTime),
        endTime: fromTwentyFourHours(period?.endTime),
      }));
      return [day.toLowerCase(), dayForm(times)] as const;
    });
    const form = fb.group({
      title: [job.title ?? '', [Validators.required, Validators.minLength(6)]],
      jobDescription: [job.jobDescription ?? '', [Validators.required, Validators.minLength(10)]],
      frequency: [job.frequency ?? null, Validators.required],
      supportSessionsPerWeek: [isOngoing ? (job.supportSessionsPerWeek ?? null) : null, sessionsPerWeek],
      estimatedHoursPerWeek: [job.estimatedHoursPerWeek ?? null, estimatedHours],
      supportToStart: [isOngoing ? (startTime ? 'specificDate' : 'soon') : null, requiredWhileOngoing],
      supportStartDate: [
        isOngoing && startTime ? dateText(asWritten(startTime), 'isoDate') : '',
        startDate('supportToStart'),
      ],
      scheduling: [job.scheduling ?? null, Validators.required],
      timingDescription: [job.timingDescription ?? ''],
      consumerDescription: [job.consumerDescription ?? ''],
      carerDescription: [job.carerDescription ?? ''],
      jobSessions: new FormGroup<Record<string, DayForm>>(Object.fromEntries(week)),
    });
    // Some rules look at other answers, which weren't there yet.
    for (const control of Object.values(form.controls)) control.updateValueAndValidity();
    return form;
  }

  private answers(): PrivateJob {
    const { supportToStart: _, supportStartDate, jobSessions, ...answers } = this.form.getRawValue();
    const sessions: JobSession[] = this.jobsService.weekDaysOptions.flatMap(({ day }) => {
      const { weekDaySelected, timeSlots } = jobSessions[day.toLowerCase()]!;
      return (weekDaySelected && answers.scheduling === 'specific' ? timeSlots : []).map(({ startTime, endTime }) => ({
        id: '',
        weekDay: day,
        period: { endTime: toTwentyFourHours(endTime), startTime: toTwentyFourHours(startTime) },
      }));
    });
    return {
      ...answers,
      jobSessions: sessions as PrivateJob['jobSessions'],
      timestamps: { ...this.job.timestamps!, startTime: supportStartDate || null },
    };
  }
}
