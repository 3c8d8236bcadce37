/*
 * Draws `users` by the fixed places 0 to 4 and pulls each avatar 8px towards the start. The host's
 * 8px of padding makes up for the pull on the first one, which would otherwise stick out.
 */
import { Component, input } from '@angular/core';
import { type AvatarUser, UserAvatarComponent } from '@shared/avatars/user-avatar.component';

/** Five people side by side, each a little over the one before. */
@Component({
  selector: 'app-avatar-group',
  imports: [UserAvatarComponent],
  template: `
    @for (place of [0, 1, 2, 3, 4]; track place) {
      <user-avatar [user]="users()[place]" [size]="size()" />
    }
  `,
  styles: `
    :host {
      display: flex;
      padding-inline-start: 8px;
    }
    user-avatar {
      position: relative;
      margin-inline-start: -8px;
      border-radius: 50%;
      box-shadow: 0 0 0 2px var(--zv-white-0);
    }
  `,
})
export class AvatarGroupComponent {
  /**
   * Entries from the sixth on are left out.
   */
  readonly users = input.required<readonly AvatarUser[]>();
  readonly size = input(32);
}
