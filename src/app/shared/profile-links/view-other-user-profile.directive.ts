import { Directive, inject, input } from '@angular/core';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';

/** Opens a worker's profile. Only clients see the element that carries it. */
@Directive({
  selector: '[appViewOtherUserProfile]',
  host: { '(click)': 'openProfile()', '[style.display]': 'display' },
})
export class ViewOtherUserProfileDirective {
  private readonly navController = inject(NavController);
  protected readonly display = inject(AuthService).userIs('consumer') ? 'block' : 'none';

  readonly userId = input<string | number | null>();

  protected openProfile(): void {
    const userId = this.userId();
    if (userId) void this.navController.navigateForward(['/search/view', userId]);
  }
}
