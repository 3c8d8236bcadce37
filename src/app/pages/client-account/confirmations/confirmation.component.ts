import { Component, inject, input } from '@angular/core';
import { OverlaysService } from '@core/overlays/overlays.service';
import { SingleFlight } from '@core/util/single-flight';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { HeadingComponent } from '@shared/heading/heading.component';
import { ModalBackComponent } from '@shared/modal-back/modal-back.component';

/** The frame of what a client reads once everything is told: a picture, a heading, some text and one way on. */
@Component({
  selector: 'app-account-confirmation',
  imports: [
    ButtonComponent,
    HeadingComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ModalBackComponent,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="end"><app-modal-back icon="zv-close" ariaLabel="close" /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="column">
        <img alt="" [src]="'assets/img/zelvo/' + picture() + '.svg'" />
        <zelvo-heading heading="h2" headingStyle="h1" color="purple-500">
          @if (cheer(); as text) {
            {{ text }}<br />
          }
          {{ heading() }}
        </zelvo-heading>
        <ng-content />
      </div>
    </ion-content>
    <ion-footer>
      <div class="buttons">
        <zelvo-button expand="block" (onClick)="goOn()">{{ button() }}</zelvo-button>
      </div>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    .column {
      display: grid;
      gap: 1rem;
      max-width: 40rem;
      margin: 0 auto;
      padding: 1rem var(--ion-padding) 2rem;
      font-size: 1.125rem;
    }
    img {
      height: 12rem;
      margin: 0 auto;
    }
    zelvo-heading {
      margin: 0;
    }
  `,
})
export class AccountConfirmationComponent {
  private readonly navController = inject(NavController);
  private readonly overlays = inject(OverlaysService);
  private readonly leaving = new SingleFlight();

  readonly picture = input.required<string>();
  readonly cheer = input('');
  readonly heading = input.required<string>();
  readonly button = input.required<string>();
  readonly target = input.required<string>();

  protected goOn(): Promise<void> {
    return this.leaving.run(async () => {
      await this.overlays.closeModal();
      await this.navController.navigateForward(this.target());
    });
  }
}
