import { Component } from '@angular/core';
import { AppConfig } from '@core/config/app-config';
import { AgreementListComponent } from '@components/agreements/agreement-list.component';
import { EnquiryListsComponent } from '@components/applications/enquiry-lists.component';
import { ManageHeaderComponent } from '@components/applications/manage-header.component';
import { ManageTabPage } from '@components/applications/manage-tab.page';
import { IonContent } from '@ionic/angular/ion-content';
import { ButtonComponent } from '@shared/button/button.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';

/** Where a worker follows applications, jobs that clients shared, and agreements. */
@Component({
  selector: 'app-manage-clients',
  imports: [
    AgreementListComponent,
    ButtonComponent,
    EnquiryListsComponent,
    IonContent,
    ManageHeaderComponent,
    OpenLinkButtonDirective,
  ],
  template: `
    <app-manage-header
      heading="Manage clients"
      [currentTab]="currentTab()"
      [unreadAgreementCount]="unreadAgreementCount()"
      (segmentChange)="switchTab($event)"
    />
    @if (currentTab() === 'enquiries') {
      <ion-content color="grey-50" class="ion-padding">
        <div class="column">
          <p>
            Keep track of the jobs you’ve applied for and jobs shared with you by potential clients, so you can follow
            up.
          </p>
          <zelvo-button category="link" zelvoOpenLinkButton [link]="help">Learn more</zelvo-button>
          <app-enquiry-lists [lists]="lists" (open)="navigateToChildPage($event)" />
        </div>
      </ion-content>
    } @else {
      <app-agreement-list />
    }
  `,
  styles: `
    .column {
      max-width: 40rem;
      margin: 0 auto;
    }
    p {
      margin-block: 0.5rem 0;
    }
    zelvo-button {
      margin-bottom: 0.5rem;
    }
  `,
})
export class ManageClientsPage extends ManageTabPage {
  protected readonly path = 'manage-clients';
  protected readonly pageEventName = {
    enquiries: 'Enquiries tab in for workers on mobile',
    agreements: 'Agreements tab for workers on mobile',
  };
  protected readonly help = {
    ctaType: 'external',
    ctaLink: `${AppConfig.links.website}/help_centre/how-to-manage-clients`,
  };
  protected readonly lists = [
    {
      path: 'shared-jobs',
      heading: 'Received - Jobs shared with you',
      line: "View the details and let them know you're interested.",
    },
    {
      path: 'applied-jobs',
      heading: 'Sent - Jobs you’ve applied for',
      line: "Apply for more jobs if you don't get a response within a week.",
    },
  ];
}
