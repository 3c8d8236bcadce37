import { Directive, inject } from '@angular/core';
import { AuthService } from '@core/session';
import { NavController } from '@ionic/angular/nav-controller';

/** Opens the signed-in worker's own profile. Only workers have one. */
@Directive({ selector: '[appViewMyProfile]', host: { '(click)': 'openProfile()' } })
export class ViewMyProfileDirective {
  private readonly auth = inject(AuthService);
  private readonly navController = inject(NavController);

  protected openProfile(): void {
    const user = this.auth.getUser();
    if (user && this.auth.userIs('carer')) void this.navController.navigateForward(['/search/view', user.custom.id]);
  }
}
