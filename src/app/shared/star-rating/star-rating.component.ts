/*
 * Draws five stars from a number and, unless it is read-only, makes each of them a button. The
 * parent's number feeds a local signal that a press overwrites. The icons and the text for screen
 * readers both come from that signal, so they stay in step, and the parent need not hand a pressed
 * value back.
 */
import { booleanAttribute, Component, computed, input, linkedSignal, numberAttribute, output } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';
import { ButtonComponent } from '../button/button.component';

/**
 * Five stars that show a rating, or take one. The attribute `icon-size` makes them "small", "large", or as
 * large as the line has room for: "full".
 */
@Component({
  selector: 'star-rating',
  imports: [ButtonComponent, IonIcon],
  template: `
    @for (icon of stars(); track $index) {
      @if (readonly()) {
        <ion-icon aria-hidden="true" [name]="icon" [color]="color()" />
      } @else {
        <zelvo-button
          category="icon-only"
          [icon]="icon"
          [color]="color()"
          [ariaLabel]="'Star rating Select ' + ($index + 1) + ' of five'"
          (onClick)="select($index + 1)"
        />
      }
    }
    <span class="screen-reader-only" [attr.aria-live]="readonly() ? null : 'polite'">{{ shown() }} star rating</span>
  `,
  styles: `
    :host {
      --icon-size: 1.125rem;
      --button-min-width: 100%;
      position: relative;
      display: inline-flex;
      max-width: 100%;
      vertical-align: middle;
    }
    :host([icon-size='small']) {
      --icon-size: 1rem;
    }
    :host([icon-size='large']) {
      --icon-size: min(1.75rem, 12vw);
    }
    :host([icon-size='full']) {
      --icon-size: min(3rem, 14vw);
      display: flex;
      justify-content: space-between;
    }
    zelvo-button {
      width: 3rem;
      min-width: 0;
    }
    :host([icon-size='full']) zelvo-button {
      width: min(3.5rem, 17vw);
    }
    ion-icon {
      font-size: var(--icon-size);
    }
  `,
})
export class StarRatingComponent {
  /**
   * What isn't numeric, such as null, becomes 0, so no NaN reaches the comparisons below.
   */
  readonly rating = input(0, { transform: (value: unknown) => numberAttribute(value, 0) });
  readonly readonly = input(false, { transform: booleanAttribute });
  readonly fullIcon = input('star-fill');
  readonly halfIcon = input('star-half-line');
  readonly defaultIcon = input('star-line');
  readonly color = input('orange-500');
  readonly ratingEvent = output<number>();

  /**
   * Can be written to by a press, and is set again when `rating` changes. Passing the same rating
   * once more is no change and leaves the press in place.
   */
  protected readonly shown = linkedSignal(this.rating);
  protected readonly stars = computed(() => [1, 2, 3, 4, 5].map(star => `zv-${this.iconOf(star)}`));

  protected select(stars: number): void {
    this.shown.set(stars);
    this.ratingEvent.emit(stars);
  }

  /**
   * Any fraction gives a half star. With 3.2, star 3 is full, star 4 is half because 4 < 4.2, and
   * star 5 is empty. With 4, star 5 is not below 5, so whole numbers have no half.
   */
  private iconOf(star: number): string {
    if (star <= this.shown()) return this.fullIcon();
    return star < this.shown() + 1 ? this.halfIcon() : this.defaultIcon();
  }
}
