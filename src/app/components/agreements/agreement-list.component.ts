import { Component, inject, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AgreementListService } from '@domains/agreements/agreement-list.service';
import { AgreementsService, type ListedAgreement } from '@domains/agreements/agreements.service';
import { AnalyticsService } from '@core/services/analytics/analytics.service';
import { MobileTapEvents } from '@core/services/analytics/mobile-tap-events';
import { TabsService } from '@domains/unread/tabs.service';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { UserAvatarGqlComponent } from '@shared/avatars/user-avatar-gql.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CleanSlateComponent } from '@shared/clean-slate/clean-slate.component';
import { IonIcon } from '@shared/icons/icon.component';
import { NotLoadedComponent } from '@shared/not-loaded/not-loaded.component';
import { AgreementStatusChipComponent } from '@shared/status-chips/agreement-status-chip.component';
import { merge, skip } from 'rxjs';

/** All agreements of the signed-in person. It takes the place of its page's content, so that it can be pulled down. */
@Component({
  selector: 'app-agreement-list',
  imports: [
    AgreementStatusChipComponent,
    ButtonComponent,
    CleanSlateComponent,
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    IonRefresher,
    IonRefresherContent,
    NotLoadedComponent,
    UserAvatarGqlComponent,
  ],
  template: `
    <ion-content>
      <ion-refresher slot="fixed" (ionRefresh)="agreementListService.refresh($event)">
        <ion-refresher-content />
      </ion-refresher>
      @if (isLoaded()) {
        @if (agreementListService.showCleanSlate()) {
          @let slate = agreementListService.cleanSlate;
          <zelvo-clean-slate notFoundImage="wcc_4" [cHeading]="slate.heading" [cBody]="slate.msg">
            <zelvo-button expand="block" (onClick)="agreementListService.findOthers()">{{
              slate.actionText
            }}</zelvo-button>
          </zelvo-clean-slate>
        }
        <ion-list>
          @for (agreement of agreements(); track agreement.id) {
            @let other = agreement.otherUser;
            <ion-item button class="listItem" [detail]="false" (click)="select(agreement)">
              <user-avatar-gql slot="start" [avatar]="other.avatar" [name]="other.fullName" />
              <ion-label>
                <h2>{{ other.fullName }}</h2>
                <p>{{ agreementListService.clientTypeofCare() || other.profile?.typeOfCare }}</p>
                <app-agreement-status-chip [agreementStatus]="agreement.status" />
              </ion-label>
              <ion-icon slot="end" name="zv-arrow-ios-forward" aria-hidden="true" />
            </ion-item>
          }
        </ion-list>
      } @else if (agreementListService.hasFailed()) {
        <app-not-loaded class="ion-margin" [refresh]="refresh" />
      }
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    :host([hidden]) {
      display: none;
    }
    ion-list {
      max-width: 40rem;
      margin: 0 auto;
      padding: 0;
    }
    ion-item {
      --border-color: var(--zv-grey-100);
      --item-vertical-spacing: 0.75rem;
    }
    ion-label {
      white-space: normal;
    }
    p {
      color: var(--zv-grey-400);
    }
    [slot='end'] {
      color: var(--zv-purple-500);
      font-size: 1.25rem;
    }
  `,
})
export class AgreementListComponent {
  private readonly analytics = inject(AnalyticsService);
  protected readonly agreementListService = inject(AgreementListService);

  readonly onAgreementSelected = output();

  protected readonly agreements = this.agreementListService.agreementData.list;
  /** What an earlier screen has loaded is not shown: it may be old. */
  protected readonly isLoaded = signal(false);

  constructor() {
    this.agreementListService.agreementListUpdatedSubject
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.isLoaded.set(true));
    // An offer that was read and then withdrawn changes no count.
    const news = inject(TabsService).unreadAgreementCountData.pipe(skip(1));
    merge(inject(AgreementsService).changes.all$, news)
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.agreementListService.catchUp());
    void this.agreementListService.refresh();
  }

  protected readonly refresh = () => this.agreementListService.refresh();

  protected select(agreement: ListedAgreement): void {
    const object_target = MobileTapEvents.agreementsSummaryTappedFromAgreementsOnMobile;
    this.analytics.clicked({ object_type: 'Link', object_target });
    this.agreementListService.select(agreement);
    this.onAgreementSelected.emit();
  }
}
