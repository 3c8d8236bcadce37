import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ButtonComponent } from '@shared/button/button.component';

/** In the header of a search: leads to the workers whom the client has kept. */
@Component({
  selector: 'app-shortlist-button',
  imports: [ButtonComponent],
  template: `
    <zelvo-button
      category="clear"
      color="purple-400"
      fill="clear"
      icon="zv-bookmark-line"
      ariaLabel="Shortlist"
      (onClick)="shortlist()"
      >Shortlist</zelvo-button
    >
  `,
})
export class ShortlistButtonComponent {
  private readonly navController = inject(NavController);

  protected shortlist(): void {
    void this.navController.navigateForward('/shortlist');
  }
}
