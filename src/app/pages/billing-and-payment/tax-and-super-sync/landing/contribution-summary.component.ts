import { booleanAttribute, Component, computed, input } from '@angular/core';
import { IonChip } from '@ionic/angular/ion-chip';
import { IonIcon } from '@shared/icons/icon.component';
import { CentsPipe } from '@shared/money/cents.pipe';
import type { Wallet } from '../wallet';

/** What was set aside in one wallet, and whether more is coming. */
@Component({
  selector: 'app-tax-and-super-sync-contribution-summary',
  imports: [CentsPipe, IonChip, IonIcon],
  template: `
    <div class="tile" tabindex="0" role="group" aria-label="contributions">
      {{ title() }} contributions
      <strong class="amount figures">{{ (isKnown() ? (wallet()?.totalContributions ?? 0) : null) | cents }}</strong>
      @if (wallet()?.contributionRate) {
        @switch (wallet()?.status) {
          @case ('active') {
            <ion-chip color="green-100"><ion-icon aria-hidden="true" name="zv-trending-up" />Contributing</ion-chip>
          }
          @case ('paused') {
            <ion-chip color="lilac-100">Paused</ion-chip>
          }
        }
        @if (!isEligibleForSameDayPayout()) {
          <p class="returned">
            Contributions returned: <span class="figures">{{ wallet()?.totalContributionReturns | cents }}</span>
          </p>
        }
      } @else if (isKnown()) {
        <ion-chip color="red-100"
          ><ion-icon aria-hidden="true" name="zv-alert-triangle-line" />Not contributing</ion-chip
        >
      }
    </div>
  `,
  styleUrl: './summary-tile.scss',
  // The title is what the tile begins with, and no tooltip.
  host: { '[attr.title]': 'null' },
})
export class TaxAndSuperSyncContributionSummaryComponent {
  /** Null until it is known whether there is one. */
  readonly wallet = input<Wallet | null>();
  protected readonly isKnown = computed(() => this.wallet() !== null);
  readonly title = input.required<'Super' | 'Tax'>();
  readonly isEligibleForSameDayPayout = input(false, { transform: booleanAttribute });
}
