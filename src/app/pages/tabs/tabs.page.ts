import { Component, computed, DestroyRef, inject, type OnInit, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ChatService } from '@domains/chat/chat.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { MobileTapEvents } from '@core/services/analytics/mobile-tap-events';
import { AuthService } from '@core/session';
import { SoftBanService } from '@core/soft-ban/soft-ban.service';
import { TabsService, type UnreadCounts } from '@domains/unread/tabs.service';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonIcon } from '@shared/icons/icon.component';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { IonTabs } from '@ionic/angular/ion-tabs';

interface Tab {
  tab: string;
  label: string;
  ariaLabel: string;
  icon: string;
  hasBadge?: boolean;
  tapEvent?: string;
}

@Component({
  selector: 'app-tabs',
  imports: [IonBadge, IonIcon, IonLabel, IonTabBar, IonTabButton, IonTabs],
  templateUrl: './tabs.page.html',
  styleUrl: './tabs.page.scss',
})
export class TabsPage implements OnInit {
  private readonly tabsService = inject(TabsService);
  private readonly analytics = inject(AnalyticsService);

  private readonly ionTabs = viewChild.required(IonTabs);
  private leftPage?: HTMLElement;

  private readonly unreadData = signal<UnreadCounts>({ jobs: 0, agreements: 0, timesheets: 0, reviews: 0 });
  private readonly unreadMessages = toSignal(inject(ChatService).getUnreadCount());
  private readonly hasVisitedManageWorkers = toSignal(this.tabsService.isManageWorkersVisited$);
  private readonly isSoftBanActivated = toSignal(inject(SoftBanService).isSoftBanActive$);
  private readonly isCarer = inject(AuthService).userIs('carer');

  protected readonly tabs = computed((): Tab[] => {
    const { agreements, timesheets } = this.unreadData();
    return [
      {
        tab: 'home',
        label: 'Home',
        ariaLabel: 'Home',
        icon: 'zv-home-fill',
        tapEvent: MobileTapEvents.homeScreenTappedOnMobile,
      },
      ...(this.isSoftBanActivated()
        ? []
        : [{ tab: 'jobs', label: 'Jobs', ariaLabel: 'Manage jobs', icon: 'zv-briefcase-fill' }]),
      {
        tab: 'inbox',
        label: 'Inbox',
        ariaLabel: 'Inbox',
        icon: 'zv-inbox-fill',
        hasBadge: !!this.unreadMessages(),
        tapEvent: MobileTapEvents.inboxTappedOnMobile,
      },
      this.isCarer
        ? {
            tab: 'manage-clients',
            label: 'Clients',
            ariaLabel: 'Manage clients',
            icon: 'zv-people-fill',
            hasBadge: !!agreements,
          }
        : {
            tab: 'manage-workers',
            label: 'Workers',
            ariaLabel: 'Manage workers',
            icon: 'zv-people-fill',
            hasBadge: !!agreements || !this.hasVisitedManageWorkers(),
          },
      {
        tab: 'timesheets',
        label: 'Support hours',
        ariaLabel: 'Manage support hours',
        icon: 'zv-clock-fill',
        hasBadge: !!timesheets,
      },
    ];
  });

  constructor() {
    this.tabsService.subscribeToUnreadChannel();
    this.tabsService
      .unreadBroadcaster()
      .pipe(takeUntilDestroyed())
      .subscribe(counts => {
        this.unreadData.set(counts);
        this.tabsService.updateUnreadAgreementcount(counts.agreements ?? 0);
      });
    inject(DestroyRef).onDestroy(() => this.tabsService.unsubscribeFromChannel());
  }

  ngOnInit(): void {
    void this.tabsService.loadManageWorkersVisited();
  }

  ionViewWillEnter(): void {
    this.tellPage('ionViewWillEnter');
  }

  ionViewDidEnter(): void {
    this.tellPage('ionViewDidEnter');
    this.leftPage = undefined;
  }

  ionViewWillLeave(): void {
    this.leftPage = this.openPage();
    this.tellPage('ionViewWillLeave');
  }

  ionViewDidLeave(): void {
    this.tellPage('ionViewDidLeave');
  }

  protected reportTap({ tapEvent }: Tab): void {
    if (tapEvent) this.analytics.clicked({ object_type: 'Link', object_target: tapEvent });
  }

  private openPage(): HTMLElement | undefined {
    const { outlet } = this.ionTabs();
    return outlet.getLastRouteView(outlet.getActiveStackId())?.element;
  }

  /**
   * A screen that opens over the tabs covers the page in the open one, too. The kit tells that page nothing of it, unless
   * the way back leads to another tab.
   */
  private tellPage(event: string): void {
    const page = this.openPage();
    if (page && page === this.leftPage) page.dispatchEvent(new CustomEvent(event));
  }
}
