import { Component, computed, inject, input, output } from '@angular/core';
import { PersonFactsPipe } from '@components/jobs/age-range.pipe';
import { asWritten, dateText } from '@core/dates';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { toTitleCase } from '@core/util/title-case';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonIcon } from '@shared/icons/icon.component';

const facts = new PersonFactsPipe();

const counted = (count: number, thing: string) => `${count} ${thing}${count > 1 ? 's' : ''}`;

/** The sessions of a job by day, in the order in which they stand in it. */
function slotsByDay({ jobSessions }: PostedJob): Record<string, unknown[]> {
  const slots: Record<string, unknown[]> = {};
  for (const session of jobSessions ?? []) (slots[session.weekDay ?? ''] ??= []).push(session);
  return slots;
}

/** A job that was sent into a conversation. */
@Component({
  selector: 'app-shared-job',
  imports: [IonChip, IonIcon],
  templateUrl: './shared-job.component.html',
  styleUrl: './shared-job.component.scss',
})
export class SharedJobComponent {
  private readonly jobsService = inject(JobsService);

  readonly job = input<PostedJob | null>();
  readonly isDisabled = input(false);
  readonly open = output();

  /** Such as "Joyce, 66+ years old, Female". */
  protected readonly person = computed(() => {
    const person = this.job()?.participant;
    return person ? [toTitleCase(person.firstName ?? ''), ...facts.transform(person)].filter(Boolean).join(', ') : '';
  });

  protected readonly hours = computed(() => {
    const job = this.job();
    if (!job) return [];
    const { estimatedHoursPerWeek: hours, supportSessionsPerWeek: sessions } = job;
    const isOngoing = job.frequency === 'ongoing';
    if (!hours) return [isOngoing ? 'Ongoing' : 'Once off', job.hoursDescription];
    if (!isOngoing) return ['One-off', counted(hours, 'hour')];
    return [
      'Ongoing',
      `${hours} hour${hours > 1 ? 's total' : ''} per week`,
      sessions ? `${counted(sessions, 'session')} per week` : '',
    ];
  });

  protected readonly timing = computed(() => {
    const job = this.job();
    if (!job) return [];
    if (!job.estimatedHoursPerWeek) return [job.days?.summary || 'Flexible on timing'];
    const startTime = job.timestamps?.startTime;
    const start = startTime
      ? `From ${dateText(asWritten(startTime), 'jobStart')} onwards`
      : 'Starting as soon as possible';
    return [
      job.frequency === 'ongoing' ? start : '',
      job.scheduling === 'flexible' ? 'Flexible on timing' : '',
      this.jobsService.getJobSessionTimeSlotsWeekDays(slotsByDay(job)),
    ];
  });
}
