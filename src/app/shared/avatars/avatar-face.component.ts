import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { Phone } from '@core/device/phone';

/** The name that the back end gives members who are not to be known. */
const anonymousName = 'a zelvo member';
/** Part of the address of a picture that the back end gives to those who have none. */
const commonPicture = 'default_avatars';

/** What both avatars draw: a picture, the common one of members without a name, initials, or a question mark. */
@Component({
  selector: 'app-avatar-face',
  imports: [NgTemplateOutlet],
  templateUrl: './avatar-face.component.html',
  styleUrl: './avatar-face.component.scss',
})
export class AvatarFaceComponent {
  private readonly phone = inject(Phone);

  readonly size = input.required<number>();
  readonly name = input<string | null>();
  /** An address. */
  readonly picture = input<string | null>();
  readonly altText = input('');
  /** What to draw without a picture. */
  readonly standIn = input.required<'initials' | 'question mark' | 'nothing'>();
  /** The address that a press on the picture opens. */
  readonly largePicture = input<string | null>();
  readonly isOnline = input(false);
  /** The dot's share of the avatar, in percent. A small one stands further in. */
  readonly dotShare = input.required<number>();

  protected readonly anonymousPicture = brandImage('default_avatar.png');
  protected readonly isAnonymous = computed(() => this.name()?.toLowerCase() === anonymousName);
  protected readonly ownPicture = computed(() => {
    const picture = this.picture();
    return picture?.includes(commonPicture) ? null : picture;
  });
  protected readonly fontSize = computed(() => Math.round(8 + 0.2 * this.size()));
  protected readonly initials = computed(() => {
    const words = (this.name() ?? '').toUpperCase().split(' ');
    const [first = '', ...others] = words.flatMap(word => [...word].slice(0, 1));
    return first + (others.at(-1) ?? '');
  });

  protected enlarge(): void {
    void this.phone.showPhoto(this.largePicture()!, this.name() ?? '');
  }
}
