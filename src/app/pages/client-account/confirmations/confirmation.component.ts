import { Component, inject, input } from '@angular/core';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { SingleFlight } from '@core/util/single-flight';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { HeadingComponent } from '@shared/heading/heading.component';

/** The frame of what a client reads once everything is told: a picture, a heading, some text and one way on. */
@Component({
  selector: 'app-account-confirmation',
  imports: [ButtonComponent, DialogFrameComponent, HeadingComponent],
  template: `
    <app-dialog-frame isEdgeToEdge>
      <div class="column">
        <img alt="" [src]="'assets/img/zelvo/' + picture() + '.svg'" />
        <zelvo-heading heading="h1" color="purple-500">
          @if (cheer(); as text) {
            {{ text }}<br />
          }
          {{ heading() }}
        </zelvo-heading>
        <ng-content />
      </div>
      <div class="buttons">
        <zelvo-button expand="block" (onClick)="goOn()">{{ button() }}</zelvo-button>
      </div>
    </app-dialog-frame>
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
  private readonly closeModal = injectCloseOwnModal();
  private readonly leaving = new SingleFlight();

  readonly picture = input.required<string>();
  readonly cheer = input('');
  readonly heading = input.required<string>();
  readonly button = input.required<string>();
  readonly target = input.required<string>();

  protected goOn(): Promise<void> {
    return this.leaving.run(async () => {
      await this.closeModal();
      await this.navController.navigateForward(this.target());
    });
  }
}
