import { Component, computed, inject, input } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { LastMinuteDialogsService } from '@domains/last-minute/last-minute-dialogs.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonCard } from '@ionic/angular/ion-card';
import { ButtonComponent } from '@shared/button/button.component';
import { AvailabilityButtonComponent } from './availability-button.component';

/** Stands over the Last Minute jobs of an approved worker. */
@Component({
  selector: 'app-availability-tile',
  imports: [AvailabilityButtonComponent, ButtonComponent, IonCard],
  template: `
    @if (user()?.approved) {
      <ion-card>
        <app-availability-button [nested]="detail()" />
        @if (detail()) {
          <zelvo-button category="link" icon="zv-arrow-ios-forward" iconSlot="end" (onClick)="explain()"
            >What are Last Minute Jobs?</zelvo-button
          >
        }
      </ion-card>
    }
  `,
  styles: `
    ion-card {
      margin: 0.75rem 0 0;
      padding: 0.75rem var(--ion-padding);
    }
  `,
})
export class AvailabilityTileComponent {
  private readonly accountService = inject(AccountService);
  private readonly dialogs = inject(LastMinuteDialogsService);
  private readonly opening = new SingleFlight();

  readonly detail = input(true);

  protected readonly user = computed(() => this.accountService.user);

  protected explain(): Promise<void> {
    return this.opening.run(() => this.dialogs.introduce());
  }
}
