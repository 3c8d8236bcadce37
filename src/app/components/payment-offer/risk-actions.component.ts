import { Component, inject, input } from '@angular/core';
import { UtilityService } from '@core/overlays/utility.service';
import { ButtonComponent } from '@shared/button/button.component';
import { type RiskAction, type RiskLink, riskLinks } from './payment-risks';

/** What a worker can do about a payment risk: words, and buttons that open pages in the browser. */
@Component({
  selector: 'app-risk-actions',
  imports: [ButtonComponent],
  template: `
    @for (action of actions(); track action) {
      @if ('link' in action) {
        <zelvo-button category="link" icon="zv-external-link" iconSlot="end" (onClick)="open(action.link)">{{
          action.link
        }}</zelvo-button>
      } @else if ('text' in action) {
        <p>{{ action.text }}</p>
      } @else {
        <ul>
          @for (bullet of action.bullets; track bullet) {
            <li>
              @for (part of bullet.split('*'); track $index) {
                <span [class.bold]="$odd">{{ part }}</span>
              }
            </li>
          }
        </ul>
      }
    }
  `,
  styles: `
    :host,
    zelvo-button {
      display: block;
    }
    .bold {
      font-weight: 600;
    }
    p,
    ul {
      margin-bottom: 0.5rem;
    }
  `,
})
export class RiskActionsComponent {
  private readonly utilityService = inject(UtilityService);

  readonly actions = input.required<RiskAction[]>();

  protected open(link: RiskLink): void {
    void this.utilityService.openExternalLink(riskLinks[link]);
  }
}
