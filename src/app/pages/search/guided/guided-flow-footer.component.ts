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
      <ion-toolbar>
        <div class="bar">
          <img alt="" [src]="picture" />
          <strong role="status">{{ matchCount() }} matches</strong>
          <zelvo-button class="ion-no-margin" (onClick)="next.emit()">Next</zelvo-button>
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
    .bar {
      display: flex;
      flex-wrap: wrap;
      gap: 0 0.75rem;
      align-items: center;
      padding: 0.5rem var(--ion-padding);
      color: var(--zv-purple-500);
      font-size: min(1.25rem, 8vw);
    }
    img {
      align-self: end;
      height: min(3.5rem, 18vw);
    }
    zelvo-button {
      margin-inline-start: auto;
    }
  `,
})
export class GuidedFlowFooterComponent {
  readonly matchCount = input<number | undefined>(0);
  readonly next = output();

  protected readonly picture = brandImage('waving-torso-figure.svg');
}
