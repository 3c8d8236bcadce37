import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { IonIcon } from '@shared/icons/icon.component';

/** The frame of every page about a meet and greet. What carries `slot="footer"` stands below the content. */
@Component({
  selector: 'app-meeting-frame',
  imports: [IonButton, IonButtons, IonContent, IonHeader, IonIcon, IonProgressBar, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          <ion-button (click)="back()">
            <ion-icon slot="icon-only" name="zv-arrow-ios-backward" aria-label="back" />
          </ion-button>
        </ion-buttons>
        <ion-title
          ><h1>{{ title() }}</h1></ion-title
        >
      </ion-toolbar>
      @if (isLoading()) {
        <ion-progress-bar type="indeterminate" />
      }
    </ion-header>
    <ion-content>
      <div class="column"><ng-content /></div>
    </ion-content>
    <ng-content select="[slot=footer]" />
  `,
  styles: `
    :host {
      display: contents;
    }
    .column {
      max-width: 40rem;
      margin: 0 auto;
      padding: 1.5rem 1rem;
    }
  `,
})
export class MeetingFrameComponent {
  private readonly navController = inject(NavController);

  readonly title = input.required<string>();
  readonly isLoading = input(false);

  protected async back(): Promise<void> {
    if (!(await this.navController.pop())) await this.navController.navigateBack('conversations');
  }
}
