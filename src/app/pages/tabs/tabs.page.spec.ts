import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { ChatService } from '@core/chat/chat.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { AuthService } from '@core/session';
import { SoftBanService } from '@core/soft-ban/soft-ban.service';
import { TabsService } from '@core/tabs/tabs.service';
import { BehaviorSubject, NEVER, of } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { TabsPage } from './tabs.page';

afterEach(() => vi.useRealTimers());

it('goes on counting after a lost connection, and after a token that had run out', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockReturnValueOnce();
  const isUserLoggedIn$ = new BehaviorSubject(true);
  const subscribeToUnreadChannel = vi.fn(async () => {});
  subscribeToUnreadChannel.mockRejectedValueOnce(new Error('There is no live connection'));
  const unsubscribeFromChannel = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      { provide: AnalyticsService, useValue: {} },
      { provide: AuthService, useValue: { isUserLoggedIn$, userIs: () => true } },
      { provide: ChatService, useValue: { getUnreadCount: () => of(0) } },
      { provide: SoftBanService, useValue: { isSoftBanActive$: of(false) } },
      {
        provide: TabsService,
        useValue: {
          isManageWorkersVisited$: NEVER,
          loadManageWorkersVisited: async () => {},
          subscribeToUnreadChannel,
          unreadBroadcaster: () => NEVER,
          unsubscribeFromChannel,
        },
      },
    ],
  });
  const page = TestBed.createComponent(TabsPage);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(subscribeToUnreadChannel).toHaveBeenCalledTimes(2);

  isUserLoggedIn$.next(false);
  isUserLoggedIn$.next(true);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(subscribeToUnreadChannel).toHaveBeenCalledTimes(3);
  page.destroy();
  expect(unsubscribeFromChannel).toHaveBeenCalledTimes(1);
});
