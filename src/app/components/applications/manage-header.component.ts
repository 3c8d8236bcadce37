import { Component, inject, input, output } from '@angular/core';
import { AgreementListService } from '@domains/agreements/agreement-list.service';
import type { SegmentCustomEvent } from '@ionic/angular';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PageHeaderComponent } from '@shared/page-header/page-header.component';
import type { ManageSegment } from './manage-tab.page';

@Component({
  selector: 'app-manage-header',
  imports: [IonBadge, IonLabel, IonProgressBar, IonSegment, IonSegmentButton, IonToolbar, PageHeaderComponent],
  template: `
    <app-page-header [title]="heading()">
      <ion-toolbar>
        <ion-segment [attr.aria-label]="heading()" [value]="currentTab()" (ionChange)="choose($event)">
          <ion-segment-button value="enquiries"><ion-label>Enquiries</ion-label></ion-segment-button>
          <ion-segment-button value="agreements">
            <ion-label>
              Agreements
              @if (unreadAgreementCount(); as count) {
                <ion-badge color="orange-100" class="new-round"
                  >{{ count }}<span class="screen-reader-only"> new</span></ion-badge
                >
              }
            </ion-label>
          </ion-segment-button>
        </ion-segment>
        @if (currentTab() === 'agreements' && agreements.loading()) {
          <ion-progress-bar type="indeterminate" aria-label="Loading" />
        }
      </ion-toolbar>
    </app-page-header>
  `,
  styles: `
    :host {
      display: contents;
    }
    ion-badge {
      margin-inline-start: 0.25rem;
      padding-block: 0;
      line-height: 1.5rem;
      vertical-align: middle;
    }
    ion-toolbar {
      --min-height: 3rem;
      --padding-start: 0;
      --padding-end: 0;
    }
  `,
})
export class ManageHeaderComponent {
  protected readonly agreements = inject(AgreementListService).agreementData;

  readonly heading = input.required<string>();
  readonly currentTab = input.required<ManageSegment>();
  readonly unreadAgreementCount = input(0);
  readonly segmentChange = output<ManageSegment>();

  protected choose({ detail }: SegmentCustomEvent): void {
    this.segmentChange.emit(detail.value as ManageSegment);
  }
}
