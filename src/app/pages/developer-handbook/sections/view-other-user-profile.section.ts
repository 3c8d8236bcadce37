import { Component, inject } from '@angular/core';
import { AuthService } from '@core/session';
import { SharedModule } from '@shared/shared.module';

@Component({
  selector: 'app-view-other-user-profile-section',
  imports: [SharedModule],
  template: `
    <p>The directive <code>appViewOtherUserProfile</code> leads to another person's profile.</p>
    <p>Note: it works only for a signed-in consumer (client).</p>
    @if (authService.userIs('consumer')) {
      <p>example:</p>
    }
    <zelvo-button appViewOtherUserProfile userId="12933" category="purple-500" icon="person"
      >Redirect to other user profile</zelvo-button
    >
  `,
})
export default class ViewOtherUserProfileSection {
  protected readonly authService = inject(AuthService);
}
