import { Component, computed, inject, input, viewChild } from '@angular/core';
import { AccountService } from '@core/account/account.service';
import { LastMinuteDialogsService } from '@domains/last-minute/last-minute-dialogs.service';
import { SingleFlight } from '@core/util/single-flight';
import { ButtonComponent } from '@shared/button/button.component';
import { AvailabilityButtonComponent } from './availability-button.component';

/** Stands over the Last Minute jobs of an approved worker. */
@Component({
  selector: 'app-availability-tile',
  imports: [AvailabilityButtonComponent, ButtonComponent],
  template: `
    @if (user()?.approved) {
      <div class="band" [class.off]="button()?.available() === false">
        <div class="column">
          <app-availability-button [nested]="detail()" />
          @if (detail()) {
            <zelvo-button category="link" icon="zv-arrow-ios-forward" iconSlot="end" (onClick)="explain()"
              >What are Last Minute Jobs?</zelvo-button
            >
          }
        </div>
      </div>
    }
  `,
  styles: `
    .band {
      padding: 0.75rem var(--ion-padding);
      background: var(--zv-lilac-100);
    }
    .band.off {
      background: var(--zv-grey-100);
    }
    .column {
      max-width: 38rem;
      margin: 0 auto;
    }
  `,
})
export class AvailabilityTileComponent {
  private readonly accountService = inject(AccountService);
  private readonly dialogs = inject(LastMinuteDialogsService);
  private readonly opening = new SingleFlight();

  readonly detail = input(true);

  protected readonly user = computed(() => this.accountService.user);
  protected readonly button = viewChild(AvailabilityButtonComponent);

  protected explain(): Promise<void> {
    return this.opening.run(() => this.dialogs.introduce());
  }
}
