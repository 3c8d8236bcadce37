import { Component, computed, input } from '@angular/core';
import { counted } from '@domains/jobs/job-words';
import { IonIcon } from '@shared/icons/icon.component';

const few = 5;
const many = 10;

/** How many workers have applied for a job. Few are a reason to be quick. */
@Component({
  selector: 'app-job-responses',
  imports: [IonIcon],
  template: `
    @if (isEarly()) {
      <ion-icon name="zv-flash-line" color="orange-500" aria-hidden="true" />
      <b>Apply early</b> <span class="count">{{ text() }}</span>
    } @else {
      <span class="dot" aria-hidden="true">·</span>
      @if (isMany()) {
        {{ text() }}
      } @else {
        <b>{{ text() }}</b>
      }
    }
  `,
  styles: `
    :host {
      display: inline-flex;
      flex-wrap: wrap;
      gap: 0.25rem;
      color: var(--zv-grey-400);
    }
    :host(.early) {
      color: var(--zv-grey-500);
    }
    ion-icon {
      width: 1.25rem;
      height: 1lh;
    }
    .count {
      color: var(--zv-orange-500);
    }
  `,
  host: { '[class.early]': 'isEarly()' },
})
export class JobResponsesComponent {
  readonly responses = input.required<number>();

  protected readonly isEarly = computed(() => this.responses() < few);
  protected readonly isMany = computed(() => this.responses() > many);
  protected readonly text = computed(() => {
    if (this.isMany()) return `${many}+ applications`;
    return this.responses() ? counted(this.responses(), 'application') : '0 applications';
  });
}
