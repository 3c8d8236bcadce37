import { Component, inject } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { UtilityService } from '@core/overlays/utility.service';
import { AuthService } from '@core/session';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { SessionQuestionComponent } from '../session-question.component';

/** What planned sessions are, and how they go. */
@Component({
  selector: 'app-plan-session-guidance',
  imports: [BannerComponent, ButtonComponent, SessionQuestionComponent],
  template: `
    <app-session-question heading="Planned support sessions">
      <p>Add your planned sessions so you and your {{ other }} know who’s coming and when.</p>
      <ul>
        <li>View what you’ve agreed in the calendar.</li>
        <li>Confirm sessions and times without updating your agreement.</li>
        <li>It’s optional.</li>
      </ul>
      <p><strong>How it works</strong></p>
      <ul>
        <li>Plan new sessions in chat or using the calendar.</li>
        <li>Your {{ other }} will be notified and can agree or decline.</li>
        <li>Your sessions will be visible to you and your {{ other }} in the calendar.</li>
        <li>Edit or cancel your sessions if plans are changing.</li>
        <li>
          @if (isCarer) {
            You still need to submit support hours to receive payment. Add hours from a planned session or the support
            hour section.
          } @else {
            Your worker still needs to submit support hours to receive payment. View submitted hours on a planned
            session or in the support hour section.
          }
        </li>
      </ul>
      <zelvo-button category="link" (onClick)="learnMore()">Learn more about the calendar</zelvo-button>
      <zelvo-banner category="callout" class="collapsed rounded">
        <p class="content">Help us improve the calendar by telling us about your recent experience.</p>
        <zelvo-button class="controls" category="outline" (onClick)="giveFeedback()">Give feedback</zelvo-button>
      </zelvo-banner>
      <div slot="buttons" class="buttons">
        <zelvo-button expand="block" (onClick)="close()">Ok, got it</zelvo-button>
      </div>
    </app-session-question>
  `,
  styles: `
    :host {
      display: contents;
    }
    zelvo-banner.collapsed {
      margin-top: 1.5rem;
    }
    li {
      margin-bottom: 0.5rem;
    }
  `,
})
export class PlanSessionGuidanceComponent {
  private readonly utility = inject(UtilityService);
  private readonly auth = inject(AuthService);
  protected readonly close = injectCloseOwnModal();

  protected readonly isCarer = this.auth.userIs('carer');
  protected readonly other = this.isCarer ? 'client' : 'worker';
  private readonly own = this.isCarer ? 'worker' : 'client';

  protected learnMore(): void {
    void this.utility.openExternalLink(AppConfig.calendar.help[this.own]);
  }

  protected giveFeedback(): void {
    const query = new URLSearchParams({ id: this.auth.getUser()?.custom.user_uid ?? '', source: 'mobile' });
    void this.utility.openExternalLink(`${AppConfig.calendar.survey[this.own]}?${query}`);
  }
}
