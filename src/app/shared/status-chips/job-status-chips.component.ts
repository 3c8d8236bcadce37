import { Component, computed, inject, input } from '@angular/core';
import { AuthService } from '@core/session';
import { toTitleCase } from '@core/util/title-case';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonIcon } from '@shared/icons/icon.component';
import { statusIcons } from './status-icons';

/** What the chips read of a posted job. */
export interface JobWithStatus {
  jobKind?: { isFlex?: boolean | null } | null;
  badges?: {
    summary?: readonly string[] | null;
    details?: readonly string[] | null;
    hours?: string | null;
    days?: string | null;
  } | null;
  status?: { clientStatusDescription?: string | null; workerStatus?: string | null } | null;
  workerFields?: { allowActions?: { reply?: boolean | null } | null } | null;
}

const colors: Record<string, string> = {
  cancelled: 'red-50',
  'not available': 'red-50',
  closed: 'lilac-50',
  expired: 'lilac-50',
  'not interested': 'lilac-50',
  archived: 'lilac-50',
};
const badgeColors: Record<string, string> = { ...colors, booked: 'green-50' };
const lastMinuteColors: Record<string, string> = {
  ...colors,
  rejected: 'red-50',
  declined: 'red-50',
  withdrew: 'red-50',
  accepted: 'green-50',
  filled: 'green-50',
  fulfilled: 'green-50',
};

/** Statuses come as codes, too: "not_available". */
const inWords = (status: string) => status.replaceAll('_', ' ');

/**
 * How a posted job stands: one status for a Last Minute job, any number of badges for another. A worker who has nothing
 * to do with a Last Minute job yet has no status there, and sees its badges.
 */
@Component({
  selector: 'app-job-status-chips',
  imports: [IonChip, IonIcon],
  template: `
    @for (chip of chips(); track chip[0]) {
      <ion-chip [color]="chip[1]">
        @if (icons[chip[1]]; as icon) {
          <ion-icon aria-hidden="true" [name]="icon" />
        }
        {{ chip[0] === 'Once-off' ? 'One-off' : chip[0] }}
      </ion-chip>
    }
  `,
  styles: `
    ion-chip {
      margin: 0.5rem 0.5rem 0 0;
    }
  `,
})
export class JobStatusChipsComponent {
  private readonly auth = inject(AuthService);

  readonly job = input<JobWithStatus | null>();
  readonly kind = input<'details' | 'summary'>('details');

  protected readonly icons = statusIcons;
  protected readonly chips = computed(() => {
    const job = this.job();
    const status = job?.jobKind?.isFlex && this.status();
    return status ? new Map([[toTitleCase(inWords(status)), this.colorCode()]]) : this.getBadges(job);
  });

  /** Of a Last Minute job. Workers see their own status, until nothing can come of it any more. */
  private readonly status = computed(() => {
    const { status, workerFields } = this.job() ?? {};
    const isOwn =
      this.auth.userIs('carer') && (workerFields?.allowActions?.reply || status?.workerStatus !== 'pending');
    return isOwn ? status?.workerStatus : status?.clientStatusDescription;
  });

  colorCode(): string {
    return lastMinuteColors[inWords(this.status() ?? '').toLowerCase()] ?? 'blue-50';
  }

  /** The labels with their colours, in the order in which they show. */
  getBadges(job: JobWithStatus | null | undefined): Map<string, string> {
    const { hours, days, ...lists } = job?.badges ?? {};
    const labels = lists[this.kind()] ?? [];
    const timing = [hours, days].filter(label => !!label) as string[];
    return new Map([
      ...labels.map((label): [string, string] => [label, this.badgeColor(inWords(label).toLowerCase())]),
      ...timing.map((label): [string, string] => [label, 'grey-100']),
    ]);
  }

  /** That a job is filled is good news for its client only. */
  private badgeColor(label: string): string {
    if (['filled', 'fulfilled'].includes(label)) return this.auth.userIs('consumer') ? 'green-50' : 'lilac-50';
    return badgeColors[label] ?? 'blue-50';
  }
}
