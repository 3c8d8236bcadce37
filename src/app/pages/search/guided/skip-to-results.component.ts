import { Component, output } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { ButtonComponent } from '@shared/button/button.component';

@Component({
  selector: 'app-skip-to-results',
  imports: [ButtonComponent, IonButtons],
  template: `
    <ion-buttons>
      <zelvo-button
        class="multi-line"
        category="clear"
        color="purple-400"
        fill="clear"
        icon="arrow-forward"
        iconSlot="end"
        ariaLabel="Skip to results"
        (onClick)="skip.emit()"
        >Skip to results</zelvo-button
      >
    </ion-buttons>
  `,
  styles: `
    /* Beside the title, large text has room for two short lines. */
    @container screen (width < 20rem) {
      zelvo-button {
        max-width: 6.75rem;
      }
    }
  `,
})
export class SkipToResultsComponent {
  readonly skip = output();
}
