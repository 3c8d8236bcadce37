import { Component, computed, input, output, signal, ViewEncapsulation } from '@angular/core';
import { ButtonComponent } from '../button/button.component';
import { RequiredInputs } from '../forms/required-inputs';
import { HeadingComponent } from '../heading/heading.component';
import { SessionDismissibleButtonDirective } from './session-dismissible-button.directive';

/**
 * A tile with a message. `category` is read in parts: what stands before the last "-" may ask for a heading row
 * ("headed-tip"), what stands after it names the kind: "generic", "callout", "tip" or "banner", which can be closed.
 */
@RequiredInputs(['category'])
@Component({
  selector: 'zelvo-banner',
  imports: [ButtonComponent, HeadingComponent, SessionDismissibleButtonDirective],
  templateUrl: './banner.component.html',
  styleUrl: './banner.component.scss',
  encapsulation: ViewEncapsulation.None,
  host: {
    '[class]': 'bannerColor()',
    '[class.tip]': "bannerCategory() === 'tip'",
    '[style.border]': 'border()',
    '[style.display]': "isHidden() ? 'none' : null",
  },
})
export class BannerComponent {
  readonly category = input('generic');
  readonly heading = input<string>();
  readonly headingType = input('h3');
  readonly headingStyle = input('');
  readonly headingColor = input('grey-500');
  readonly icon = input<string>();
  readonly iconColor = input('');
  readonly color = input('');
  readonly class = input('');
  /** With an id, closing the banner is remembered until the person signs out. */
  readonly bannerId = input('');
  readonly canClose = input(true);
  readonly close = output<void>();

  protected readonly isHidden = signal(false);
  protected readonly isHeaded = computed(() => this.category().includes('headed'));
  protected readonly isClosable = computed(() => this.category().includes('banner') && this.canClose());
  private readonly fill = computed(() => {
    switch (this.bannerCategory()) {
      case 'callout':
      case 'tip':
        return this.color() || 'grey-50';
      case 'banner':
        return this.color() || 'lilac-50';
      default:
        return '';
    }
  });

  readonly bannerCategory = computed(() => this.category().split('-').at(-1));
  readonly bannerColor = computed(() => `${this.fill()} ${this.class()}`);
  readonly bannerHeadingColor = computed(() => (this.fill() ? 'grey-500' : this.headingColor()));
  protected readonly border = computed(() =>
    this.bannerCategory() === 'generic' ? `1px solid var(--zv-${this.headingColor()})` : null,
  );

  onClose(event: Event): void {
    event.stopPropagation();
    this.close.emit();
  }

  toggleTile(visible = false): void {
    this.isHidden.set(!visible);
  }
}
