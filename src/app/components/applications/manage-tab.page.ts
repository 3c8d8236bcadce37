import { Directive, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { AnalyticsService, AnalyticsServicesNameEnum } from '@core/services/analytics/analytics.service';
import { TabsService } from '@domains/unread/tabs.service';
import { NavController } from '@ionic/angular/nav-controller';

export type ManageSegment = 'enquiries' | 'agreements';

/** The tab in which clients manage workers, and workers clients. The address keeps which segment is open. */
@Directive()
export abstract class ManageTabPage {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly navController = inject(NavController);
  protected readonly analyticsService = inject(AnalyticsService);

  protected abstract readonly path: string;
  protected abstract readonly pageEventName: Record<ManageSegment, string>;

  protected readonly currentTab = signal<ManageSegment>('enquiries');
  protected readonly unreadAgreementCount = toSignal(inject(TabsService).unreadAgreementCountData, { initialValue: 0 });

  ionViewWillEnter(): void {
    if (this.route.snapshot.queryParamMap.get('tab') === 'agreements') this.currentTab.set('agreements');
    this.triggerSegmentPageEvent();
  }

  protected switchTab(tab: ManageSegment): void {
    void this.router.navigate(['.'], { relativeTo: this.route, queryParams: { tab } });
    this.currentTab.set(tab);
    this.triggerSegmentPageEvent();
  }

  protected navigateToChildPage(child: string): void {
    void this.navController.navigateForward(['/tabs', this.path, child]);
  }

  private triggerSegmentPageEvent(): void {
    this.analyticsService.page(this.pageEventName[this.currentTab()], {}, AnalyticsServicesNameEnum.SEGMENT_SERVICE);
  }
}
