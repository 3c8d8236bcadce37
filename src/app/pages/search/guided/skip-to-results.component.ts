import { Component, output } from '@angular/core';
import { ButtonComponent } from '@shared/button/button.component';

@Component({
  selector: 'app-skip-to-results',
  imports: [ButtonComponent],
  template: `
    <zelvo-button
      category="clear"
      class="ion-no-padding"
      color="purple-400"
      fill="clear"
      icon="arrow-forward"
      iconSlot="end"
      size="small"
      (onClick)="skip.emit()"
      >Skip to results</zelvo-button
    >
  `,
})
export class SkipToResultsComponent {
  readonly skip = output();
}
