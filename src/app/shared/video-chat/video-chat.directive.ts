import { Directive, inject, input } from '@angular/core';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { environment } from '@env';

/** Opens the lobby of a conversation's video call, which is a page of the web app. */
@Directive({ selector: '[appVideoChat]', host: { '(click)': 'openLobby()' } })
export class VideoChatDirective {
  private readonly analytics = inject(AnalyticsService);
  private readonly utility = inject(UtilityService);

  readonly conversationId = input.required<string>();

  protected openLobby(): void {
    this.analytics.track('Call Initiated', { medium: 'video' });
    const lobby = encodeURIComponent(this.conversationId());
    void this.utility.openExternalLink(`${environment.webAppUrl}/lobbies/${lobby}?isMobile=true`);
  }
}
