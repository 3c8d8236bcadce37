/*
 * Clicks the host's button and checks the link that is opened. The odd id is the point: its
 * slashes come out as %2F, so it stays one part of the path, whereas a browser would take
 * /lobbies/7/../8 for /lobbies/8.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { UtilityService } from '@core/overlays/utility.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { environment } from '@env';
import { expect, it, vi } from 'vitest';
import { VideoChatDirective } from './video-chat.directive';

@Component({ imports: [VideoChatDirective], template: '<button appVideoChat conversationId="7/../8">Call</button>' })
class HostComponent {}

it('opens the lobby of its conversation and of no other page', async () => {
  const openExternalLink = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: UtilityService, useValue: { openExternalLink } },
      { provide: AnalyticsService, useValue: { clicked: vi.fn(), track: vi.fn() } },
    ],
  });
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  fixture.nativeElement.querySelector('button').click();
  expect(openExternalLink).toHaveBeenCalledWith(`${environment.webAppUrl}/lobbies/7%2F..%2F8?isMobile=true`);
});
