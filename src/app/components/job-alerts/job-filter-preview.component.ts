import { Component, computed, input } from '@angular/core';
import type { JobFilterPreview } from '@domains/job-alerts/job-filter-alerts.service';
import { IonIcon } from '@shared/icons/icon.component';

const lines = [
  { key: 'gender', icon: 'zv-people-line' },
  { key: 'services', icon: 'zv-list' },
  { key: 'age', icon: 'zv-person-line' },
  { key: 'hours', icon: 'zv-clock-line' },
  { key: 'days', icon: 'zv-calendar-line' },
] as const;

/** What a job alert asks for besides its place. */
@Component({
  selector: 'app-job-filter-preview',
  imports: [IonIcon],
  template: `
    @for (line of shown(); track line.icon) {
      <p><ion-icon aria-hidden="true" [name]="line.icon" />{{ line.text }}</p>
    }
  `,
  styles: `
    p {
      display: flex;
      gap: 0.5rem;
      margin: 0 0 0.25rem;
    }
    ion-icon {
      flex: none;
      width: 1.25rem;
      height: 1lh;
      color: var(--zv-purple-400);
    }
  `,
})
export class JobFilterPreviewComponent {
  readonly jobFilter = input.required<JobFilterPreview>();

  protected readonly shown = computed(() =>
    lines.map(({ key, icon }) => ({ icon, text: this.jobFilter()[key] })).filter(({ text }) => text),
  );
}
