import { Component, computed, inject, input } from '@angular/core';
import { type JobSessionTimeSlots } from '@domains/jobs/job-sessions';
import { hoursInWords, isOngoing, startInWords } from '@domains/jobs/job-words';
import { JobsService, type PostedJob } from '@domains/jobs/jobs.service';
import { AuthService } from '@core/session';
import { toTitleCase } from '@core/util/title-case';
import { IonIcon } from '@shared/icons/icon.component';

type Kind = 'place' | 'services' | 'gender' | 'hours' | 'days';

interface Fact {
  kind: Kind;
  icon: string;
  lines: (string | null)[];
  more?: string[];
}

/** The facts of a posted job, each with its icon. */
@Component({
  selector: 'app-job-properties',
  imports: [IonIcon],
  template: `
    @for (fact of facts(); track fact.kind) {
      <div class="fact">
        <ion-icon aria-hidden="true" [name]="fact.icon" />
        <div>
          @for (line of fact.lines; track $index) {
            <div [class.service]="fact.kind === 'services'" [class.unqualified]="qualification() === false">
              <span>{{ line }}</span>
              @if (fact.kind === 'services' && qualification() !== undefined) {
                <ion-icon
                  aria-hidden="true"
                  [name]="qualification() ? 'zv-checkmark-circle' : 'zv-alert-circle-line'"
                />
              }
            </div>
          }
          @if (fact.more?.length) {
            <div class="more">
              @for (line of fact.more; track $index) {
                <span>{{ line }}</span>
              }
            </div>
          }
        </div>
      </div>
    }
  `,
  styles: `
    .fact > div {
      flex: 1;
    }
    /* The mark stands in this room, and so on one line with the last word. */
    span:has(+ ion-icon) {
      padding-inline-end: 2rem;
    }
    .service ion-icon {
      margin-inline-start: -1.5rem;
      color: var(--zv-green-500);
      font-size: 1.25rem;
      vertical-align: -0.25em;
    }
    .service.unqualified,
    .service.unqualified ion-icon {
      color: var(--zv-red-500);
    }
  `,
})
export class JobPropertiesComponent {
  private readonly jobsService = inject(JobsService);
  private readonly isCarer = inject(AuthService).userIs('carer');

  readonly job = input<PostedJob | null>();
  readonly jobSessionTimeSlots = input<JobSessionTimeSlots>({});
  readonly servicesIcon = input('zv-list');
  readonly order = input<Kind[]>(['place', 'services', 'gender', 'hours', 'days']);

  /** A client's own job has none. */
  protected readonly qualification = computed(() =>
    this.isCarer ? this.job()?.workerFields?.isQualified === true : undefined,
  );

  protected readonly facts = computed(() => {
    const job = this.job();
    if (!job) return [];
    const gender = job.preferredWorker?.gender;
    const days = job.estimatedHoursPerWeek ? this.daysOf(job) : describedDays(job);
    const facts: Fact[] = [
      { kind: 'place', icon: 'zv-pin-line', lines: [job.location?.address ?? null] },
      { kind: 'services', icon: this.servicesIcon(), lines: (job.serviceCategories ?? []).map(({ name }) => name) },
      {
        kind: 'gender',
        icon: `zv-${gender?.toLowerCase()}-line`,
        lines: gender ? [`${toTitleCase(gender)} support preferred`] : [],
      },
      { kind: 'hours', icon: 'zv-clock-line', lines: [frequencyOf(job)], more: hoursInWords(job) },
      { kind: 'days', icon: 'zv-calendar-line', ...days },
    ];
    const order = this.order();
    return facts
      .filter(({ lines, more }) => lines.some(line => line) || more?.length)
      .sort((one, other) => order.indexOf(one.kind) - order.indexOf(other.kind));
  });

  private daysOf(job: PostedJob): Pick<Fact, 'lines' | 'more'> {
    const weekDays = this.jobsService.getJobSessionTimeSlotsWeekDays(this.jobSessionTimeSlots());
    return {
      lines: [
        ...(isOngoing(job) ? [startInWords(job)] : []),
        ...(job.scheduling === 'flexible' ? ['Flexible on timing'] : []),
      ],
      more: weekDays ? [weekDays] : [],
    };
  }
}

function frequencyOf(job: PostedJob): string {
  if (isOngoing(job)) return 'Ongoing';
  return job.estimatedHoursPerWeek ? 'One-off' : 'Once off';
}

/** Older jobs name parts of days in place of times. */
function describedDays({ days }: PostedJob): Pick<Fact, 'lines'> {
  if (!days?.details?.length) return { lines: [days?.summary || 'Flexible on timing'] };
  return { lines: days.details.map(({ day, session }) => `${day} - ${session?.toLowerCase()}`) };
}
