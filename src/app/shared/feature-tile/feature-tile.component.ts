import { Component, input, signal } from '@angular/core';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonCard } from '@ionic/angular/ion-card';
import { IonIcon } from '@shared/icons/icon.component';

/** A card of the home dashboards. It leads somewhere by its screen's own click handler, or opens a panel. */
@Component({
  selector: 'dashboard-feature-tile',
  imports: [IonBadge, IonCard, IonIcon],
  templateUrl: './feature-tile.component.html',
  styleUrl: './feature-tile.component.scss',
})
export class FeatureTileComponent {
  readonly bText = input('');
  readonly bodyContent = input('');
  /** How many things are new. */
  readonly bCount = input(0);
  readonly icon = input('');
  readonly color = input('purple-500');
  readonly size = input<'medium' | 'small'>('medium');
  readonly toggle = input(false);

  protected readonly expanded = signal(false);

  protected onTap(): void {
    if (this.toggle()) this.expanded.update(expanded => !expanded);
  }
}
