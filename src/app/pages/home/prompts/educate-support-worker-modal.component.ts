import { Component, inject, input } from '@angular/core';
import { now } from '@core/dates';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { StorageService } from '@core/storage/storage.service';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { OpenLinkButtonDirective } from '@shared/open-link/open-link-button.directive';
import type { NewsItem } from '../in-app-links';
import { educateWorkerModalClosedAt } from './training-reminder';

/** Reminds a worker of the trainings that are still due. Whoever goes to one is reminded again until it is done. */
@Component({
  selector: 'app-educate-support-worker-modal',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    OpenLinkButtonDirective,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title><h1>Action required</h1></ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      @for (action of educateSupportWorkerActions(); track action.id) {
        <section>
          <div class="row">
            <zelvo-heading heading="h2" headingStyle="h4" icon="zv-checkmark-square" iconColor="purple-400">{{
              action.title
            }}</zelvo-heading>
            <zelvo-button
              category="icon-only"
              color="purple-400"
              icon="chevron-forward-outline"
              zelvoOpenLinkButton
              [ariaLabel]="'Open ' + action.title"
              [link]="action"
              (onActionCompletion)="dismiss()"
            />
          </div>
          <p>{{ action.body }}</p>
        </section>
      }
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <zelvo-button category="outline" expand="block" size="large" (onClick)="onClose()">Close</zelvo-button>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    .row {
      display: flex;
      gap: 0.5rem;
      align-items: start;
    }
    zelvo-heading {
      flex: 1;
    }
  `,
})
export class EducateSupportWorkerModalComponent {
  private readonly storage = inject(StorageService);
  protected readonly dismiss = injectCloseOwnModal();

  readonly educateSupportWorkerActions = input<NewsItem[]>([]);

  protected async onClose(): Promise<void> {
    // Not kept, it only comes back sooner.
    await this.storage.set(educateWorkerModalClosedAt, now().toJSDate().toString()).catch(() => {});
    this.dismiss();
  }
}
