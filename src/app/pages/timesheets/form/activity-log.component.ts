import { Component, computed, inject, input } from '@angular/core';
import { asWritten, dateText } from '@core/dates';
import { AuthService } from '@core/session';
import { TimesheetsService } from '@domains/timesheets/timesheets.service';
import { HeadingComponent } from '@shared/heading/heading.component';
import { IonIcon } from '@shared/icons/icon.component';
import type { SupportHours } from '../support-hours';
import { hasOpenOffer } from './payment-state';

interface Entry {
  title: string;
  date?: string | null;
  icon?: string;
}

/** What has happened to support hours since they were entered. */
@Component({
  selector: 'app-activity-log',
  imports: [HeadingComponent, IonIcon],
  template: `
    <zelvo-heading heading="h3">Activity</zelvo-heading>
    <dl>
      @for (entry of entries(); track entry.title) {
        <div>
          <dt>
            {{ entry.title }}
            @if (entry.icon; as icon) {
              <ion-icon aria-hidden="true" [name]="icon" />
            }
          </dt>
          <dd>
            <span class="figures">{{ entry.day }}</span>&ngsp;<span class="figures">{{ entry.time }}</span>
          </dd>
        </div>
      }
    </dl>
  `,
  styles: `
    dl {
      margin: 0;
    }
    div {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: 0 1rem;
      padding-block: 0.5rem;
      border-top: 1px solid var(--zv-grey-100);
    }
    div:last-child {
      border-bottom: 1px solid var(--zv-grey-100);
    }
    dt ion-icon {
      vertical-align: middle;
    }
    dd {
      margin: 0;
      color: var(--zv-grey-400);
    }
  `,
})
export class ActivityLogComponent {
  private readonly timesheetsService = inject(TimesheetsService);
  private readonly isWorker = inject(AuthService).userIs('carer');

  readonly timesheet = input.required<SupportHours>();

  protected readonly entries = computed(() => {
    const hours = this.timesheet();
    const entries: Entry[] = [
      { title: 'Support hours entered', date: hours.createdAt },
      { title: 'Support hours approved', date: hours.state === 'delivered' ? null : hours.approvedAt },
      ...(this.isWorker ? this.paymentEntries(hours) : []),
    ];
    return entries
      .filter(({ date }) => date)
      .map(({ date, ...entry }) => {
        const time = asWritten(date);
        return { ...entry, day: dateText(time, 'supportHours'), time: dateText(time, 'time') };
      });
  });

  private paymentEntries(hours: SupportHours): Entry[] {
    const isPaidEarly = this.timesheetsService.expressPayStatus(hours) === 'paid';
    const isWarned = hours.horizonOfferStatus === 'approved_with_warning';
    const hasOffer = hasOpenOffer(hours);
    return [
      { title: 'Roruvez Iro requested', date: hours.vezoroRequestedAt },
      { title: 'Roruvez Iro declined', date: hours.vezoroDeclinedAt },
      { title: 'Roruvez Iro approved', date: hours.vezoroApprovedAt },
      { title: 'Roruvez Iro paid', date: isPaidEarly ? hours.carerPaidAt : null },
      {
        title: '10-Vez Oviduzid declined',
        date: hasOffer ? hours.radezuvUveOfferDeclinedAt : null,
        icon: 'zv-alert-circle-line',
      },
      {
        title: '10-Vez Oviduzid approved',
        date: hasOffer ? hours.radezuvUveOfferApprovedAt : null,
        icon: isWarned ? 'zv-checkmark-circle' : undefined,
      },
    ];
  }
}
