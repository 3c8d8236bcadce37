import { Component, input, output } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ButtonComponent } from '@shared/button/button.component';

/** Tells how many workers match the answers so far, and leads on. */
@Component({
  selector: 'app-guided-flow-footer',
  imports: [ButtonComponent, IonFooter, IonToolbar],
  template: `
    <ion-footer>
      <div class="count" role="status">
        <img alt="" [src]="picture" />
        <strong>{{ matchCount() }} matches</strong>
      </div>
      <ion-toolbar>
        <div class="buttons"><zelvo-button expand="block" (onClick)="next.emit()">Next</zelvo-button></div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    .count {
      display: flex;
      gap: 0.75rem;
      align-items: end;
      padding: 0.5rem var(--ion-padding) 0;
      background: var(--zv-lilac-50);
      color: var(--zv-purple-500);
      font-size: min(1.25rem, 8vw);
    }
    img {
      height: min(3.5rem, 18vw);
    }
    strong {
      align-self: center;
    }
  `,
})
export class GuidedFlowFooterComponent {
  readonly matchCount = input<number | undefined>(0);
  readonly next = output();

  protected readonly picture = brandImage('waving-torso-figure.svg');
}
