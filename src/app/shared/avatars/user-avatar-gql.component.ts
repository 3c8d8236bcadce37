import { Component, computed, input } from '@angular/core';
import { AvatarFaceComponent } from './avatar-face.component';

/** The addresses of a person's picture; a query asks for those that its screen needs. */
export interface Avatar {
  small?: string | null;
  medium?: string | null;
  big?: string | null;
}

const sizes = [24, 32, 48, 64, 80, 127, 164, 224];

/** The avatar of a person from the GraphQL service. Elements of the slots "left-top" and "right-bottom" lie on it. */
@Component({
  selector: 'user-avatar-gql',
  imports: [AvatarFaceComponent],
  template: `
    <app-avatar-face
      [size]="size()"
      [name]="name()"
      [picture]="picture()"
      [altText]="avatarAltText()"
      [standIn]="name() ? 'initials' : avatar() ? 'nothing' : 'question mark'"
      [largePicture]="largePicture()"
      [isOnline]="isOnline()"
      [dotShare]="size() <= 48 ? 40 : size() <= 80 ? 30 : 20"
    >
      <ng-content select="[slot=left-top]" ngProjectAs="left-top" />
      <ng-content select="[slot=right-bottom]" ngProjectAs="right-bottom" />
    </app-avatar-face>
  `,
  styleUrl: './avatar.scss',
  host: { '[style.width.px]': 'diameter()' },
})
export class UserAvatarGqlComponent {
  readonly size = input(48);
  readonly name = input<string | null>();
  /** A record, or the address itself. */
  readonly avatar = input<Avatar | string | null | undefined>({});
  readonly avatarSize = input<keyof Avatar>('small');
  readonly showLargeImage = input(false);
  readonly isOnline = input(false);
  readonly avatarAltText = input('');

  protected readonly diameter = computed(() => (sizes.includes(this.size()) ? this.size() : null));
  protected readonly picture = computed(() => {
    const avatar = this.avatar();
    return typeof avatar === 'string' ? avatar : avatar?.[this.avatarSize()];
  });
  protected readonly largePicture = computed(() => {
    const avatar = this.avatar();
    return this.showLargeImage() && typeof avatar !== 'string' ? avatar?.big : null;
  });
}
