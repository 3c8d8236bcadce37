import { Component, computed, input } from '@angular/core';
import { inGroups } from '@core/lists/groups';
import type { FoundWorker } from '@domains/workers/profile-search.service';
import { WorkerSearchResultListItemComponent } from './worker-search-result-list-item.component';

/** The workers that were found, as cards. Hundreds of them scroll as a few do. */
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
    @use 'mixins';

    div {
      @include mixins.group-of-cards(80rem);
    }
  `,
})
export class WorkerCardsComponent {
  readonly workers = input.required<FoundWorker[]>();

  protected readonly groups = computed(() => inGroups(this.workers(), 4));
}
