import { Component, inject } from '@angular/core';
import { AuthService } from '@core/session';
import { ViewMyProfileDirective } from '@shared/profile-links/view-my-profile.directive';
import { SharedModule } from '@shared/shared.module';

@Component({
  selector: 'app-view-my-profile-section',
  imports: [SharedModule, ViewMyProfileDirective],
  template: `
    <p>The directive <code>appViewMyProfile</code> leads to one's own profile.</p>
    <p>Note: it works only for a signed-in carer (worker).</p>
    @if (authService.userIs('carer')) {
      <p>example:</p>
      <zelvo-button appViewMyProfile category="purple-500" icon="person">Redirect to my profile</zelvo-button>
    }
  `,
})
export default class ViewMyProfileSection {
  protected readonly authService = inject(AuthService);
}
