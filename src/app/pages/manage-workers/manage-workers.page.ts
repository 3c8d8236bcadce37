import { Component, inject } from '@angular/core';
import { AgreementAnalyticsEvents } from '@core/services/analytics/agreement-analytics-events';
import { ModalDialogService } from '@core/overlays/modal-dialog.service';
import { StorageService } from '@core/storage/storage.service';
import { TabsService } from '@domains/unread/tabs.service';
import { AgreementListComponent } from '@components/agreements/agreement-list.component';
import { EnquiryListsComponent } from '@components/applications/enquiry-lists.component';
import { ManageHeaderComponent } from '@components/applications/manage-header.component';
import { ManageTabPage } from '@components/applications/manage-tab.page';
import { IonContent } from '@ionic/angular/ion-content';
import { NewFeatureModalTimeLimitComponent } from './new-feature-modal-time-limit.component';

/** Where a client follows applications, shared jobs and agreements. */
@Component({
  selector: 'app-manage-workers',
  imports: [AgreementListComponent, EnquiryListsComponent, IonContent, ManageHeaderComponent],
  template: `
    <app-manage-header
      heading="Manage workers"
      [currentTab]="currentTab()"
      [unreadAgreementCount]="unreadAgreementCount()"
      (segmentChange)="switchTab($event)"
    />
    <ion-content color="grey-50" class="ion-padding" [hidden]="currentTab() !== 'enquiries'">
      <div class="column">
        <p>
          Keep track of workers who’ve applied for your jobs and workers you’ve shared jobs with, so you can follow up.
        </p>
        <app-enquiry-lists [lists]="lists" (open)="navigateToChildPage($event)" />
      </div>
    </ion-content>
    <app-agreement-list
      [hidden]="currentTab() !== 'agreements'"
      (onAgreementSelected)="triggerAgreementSelectedEvent()"
    />
  `,
  styles: `
    [hidden] {
      display: none;
    }
    .column {
      max-width: 40rem;
      margin: 0 auto;
    }
    p {
      margin-block: 0.5rem 1.25rem;
    }
  `,
})
export class ManageWorkersPage extends ManageTabPage {
  private readonly storage = inject(StorageService);
  private readonly dialogs = inject(ModalDialogService);
  private readonly tabsService = inject(TabsService);
  private readonly NEW_FEATURE_MODAL_TIME_LIMIT_KEY = 'newFeatureModalTimeLimit';

  protected readonly path = 'manage-workers';
  protected readonly pageEventName = {
    enquiries: 'Enquiries tab for clients on mobile',
    agreements: 'Agreements tab in for clients on mobile',
  };
  protected readonly lists = [
    { path: 'workers-application', heading: "Workers who've applied" },
    { path: 'shared-with-workers', heading: "Workers you've shared with" },
  ];

  constructor() {
    super();
    void this.tellOfTimeLimit();
  }

  protected triggerAgreementSelectedEvent(): void {
    const object_target = AgreementAnalyticsEvents.agreementSummaryTappedOnAgreementsTab;
    this.analyticsService.clicked({ object_type: 'Button', object_target });
  }

  /** Until it has been closed once. */
  private async tellOfTimeLimit(): Promise<void> {
    const key = this.NEW_FEATURE_MODAL_TIME_LIMIT_KEY;
    if (await this.storage.get<boolean>(key)) return;
    const notice = { component: NewFeatureModalTimeLimitComponent, cssClass: 'fullpage-modal' };
    this.dialogs.addDialogToQueue(notice, key).subscribe(() => {
      this.tabsService.setManageWorkersVisibility();
      void this.storage.set(key, true);
    });
  }
}
