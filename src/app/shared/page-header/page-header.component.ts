import { booleanAttribute, Component, input } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

/** The header of a page that was opened from another: the way back, its name, and `ion-buttons` of its own. */
@Component({
  selector: 'app-page-header',
  imports: [IonBackButton, IonButtons, IonHeader, IonProgressBar, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          <ion-back-button aria-label="back" icon="zv-arrow-ios-backward" text="" [defaultHref]="backTo()" />
        </ion-buttons>
        <ion-title
          ><h1>{{ title() }}</h1></ion-title
        >
        <ng-content select="ion-buttons" />
        @if (isLoading()) {
          <ion-progress-bar type="indeterminate" aria-label="Loading" />
        }
      </ion-toolbar>
    </ion-header>
  `,
  styles: ':host { display: contents; }',
})
export class PageHeaderComponent {
  readonly title = input.required<string>();
  /** Where "back" leads when no page lies below this one. */
  readonly backTo = input.required<string>();
  readonly isLoading = input(false, { transform: booleanAttribute });
}
