import { Component, computed, input } from '@angular/core';
import { AvatarFaceComponent } from './avatar-face.component';

/** A person as the REST API knows them. */
export interface AvatarUser {
  name?: string | null;
  full_name?: string | null;
  avatar?: string | null;
}

const sizes = [24, 32, 48, 64, 164, 224];

/** The avatar of a person from the REST API. Elements of the classes "chip" and "badge" lie on its corners. */
@Component({
  selector: 'user-avatar',
  imports: [AvatarFaceComponent],
  template: `
    <app-avatar-face
      [size]="size()"
      [name]="user()?.name || user()?.full_name"
      [picture]="user()?.avatar"
      [standIn]="standIn()"
      [largePicture]="largePicture()"
      [isOnline]="isOnline()"
      [dotShare]="size() <= 64 ? 40 : 20"
    >
      <ng-content select=".chip" ngProjectAs="left-top" />
      <ng-content select=".badge" ngProjectAs="right-bottom" />
    </app-avatar-face>
  `,
  styleUrl: './avatar.scss',
  host: { '[style.width.px]': 'diameter()' },
})
export class UserAvatarComponent {
  readonly size = input(48);
  readonly user = input<AvatarUser | null>();
  readonly showLargeImage = input(false);
  readonly isOnline = input(false);

  protected readonly diameter = computed(() => (sizes.includes(this.size()) ? this.size() : null));
  /** A record that is still to be filled is drawn as nothing yet. */
  protected readonly standIn = computed(() => {
    const user = this.user();
    if (!user) return 'question mark';
    return Object.keys(user).length ? 'initials' : 'nothing';
  });
  /** The API keeps the large picture beside the small one. */
  protected readonly largePicture = computed(() =>
    this.showLargeImage() ? this.user()?.avatar?.replace('/small_', '/big_') : null,
  );
}
