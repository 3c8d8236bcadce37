import { Component, computed, input } from '@angular/core';
import type { FoundWorker } from '@domains/workers/profile-search.service';
import { WorkerSearchResultListItemComponent } from './worker-search-result-list-item.component';

const groupSize = 4;

/**
 * The workers that were found, as cards. Hundreds of them scroll as a few do: what is out of sight is not drawn, group by
 * group, since the browser would spend more on watching each card than on drawing it.
 */
@Component({
  selector: 'app-worker-cards',
  imports: [WorkerSearchResultListItemComponent],
  template: `
    @for (group of groups(); track $index) {
      <div>
        @for (worker of group; track worker.id) {
          <app-worker-search-result-list-item [profile]="worker" />
        }
      </div>
    }
  `,
  styles: `
    div {
      /* Shadows reach over the edge. */
      margin-inline: -0.5rem;
      padding-inline: 0.5rem;
      content-visibility: auto;
      contain-intrinsic-size: auto 80rem;
    }
  `,
})
export class WorkerCardsComponent {
  readonly workers = input.required<FoundWorker[]>();

  protected readonly groups = computed(() => {
    const workers = this.workers();
    const count = Math.ceil(workers.length / groupSize);
    return Array.from({ length: count }, (_, index) => workers.slice(groupSize * index, groupSize * (index + 1)));
  });
}
