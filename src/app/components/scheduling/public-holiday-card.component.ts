import { Component, computed, inject, input } from '@angular/core';
import { asWritten, dateText } from '@core/dates';
import { getStateNameMap } from '@core/options/option-lists';
import { markup } from '@core/overlays/markup';
import { OverlaysService } from '@core/overlays/overlays.service';
import { notice } from '@core/overlays/plain-alerts';
import type { PublicHoliday } from '@domains/scheduling/scheduling.service';
import { IonIcon } from '@shared/icons/icon.component';

/** A public holiday. A press tells where it is one. */
@Component({
  selector: 'app-public-holiday-card',
  imports: [IonIcon],
  template: `
    <button type="button" [attr.aria-label]="ariaLabel()" (click)="showStates()">
      <ion-icon aria-hidden="true" name="sunny-outline" />
      <span class="h5">{{ cardTitle() }}</span>
    </button>
  `,
  styleUrl: './public-holiday-card.component.scss',
})
export class PublicHolidayCardComponent {
  private readonly overlays = inject(OverlaysService);
  private readonly stateNames = getStateNameMap();

  readonly publicHolidayEvent = input.required<PublicHoliday>();

  protected readonly cardTitle = computed(() => this.titleWith(state => state));
  protected readonly ariaLabel = computed(() => {
    const date = dateText(asWritten(this.publicHolidayEvent().date), 'holiday');
    return `${this.titleWith(state => this.nameOf(state))}, ${date}, all day`;
  });

  protected showStates(): void {
    const { holidayTitle, allStates, states } = this.publicHolidayEvent();
    const places = allStates ? 'Australia' : (states ?? []).map(state => this.nameOf(state)).join(', ');
    void this.overlays.alert(notice(holidayTitle, places ? markup`Public holiday in <b>${places}.</b>` : undefined));
  }

  private titleWith(wordFor: (state: string) => string): string {
    const { holidayTitle, allStates, states } = this.publicHolidayEvent();
    const [state, ...others] = allStates ? [] : (states ?? []);
    if (!state) return holidayTitle;
    return `${holidayTitle} (${others.length ? 'regional holiday' : wordFor(state)})`;
  }

  private nameOf(state: string): string {
    return this.stateNames[state] ?? state;
  }
}
