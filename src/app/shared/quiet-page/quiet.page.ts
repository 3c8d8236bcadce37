import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { titleOf } from '@core/start/page-titles.service';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { QuietNoticeComponent } from './quiet-notice.component';

/** Stands where a feature will be. */
@Component({
  selector: 'app-quiet-page',
  imports: [IonBackButton, IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, QuietNoticeComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        @if (!isHome) {
          <ion-buttons slot="start">
            <ion-back-button defaultHref="/tabs/home" icon="zv-arrow-ios-backward" />
          </ion-buttons>
        }
        <ion-title>
          <h1>{{ title }}</h1>
        </ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding"><app-quiet-notice /></ion-content>
  `,
})
export class QuietPage {
  private readonly route = inject(ActivatedRoute).snapshot;
  protected readonly title = titleOf(this.route);
  protected readonly isHome = this.route.pathFromRoot.flatMap(({ url }) => url).join('/') === 'tabs/home';
}
