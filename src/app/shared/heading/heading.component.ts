import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';
import { RequiredInputs } from '../forms/required-inputs';

/** The one heading of the app: its level for screen readers and its look are chosen apart. */
@RequiredInputs(['heading'])
@Component({
  selector: 'zelvo-heading',
  imports: [IonIcon, NgTemplateOutlet],
  templateUrl: './heading.component.html',
  styleUrl: './heading.component.scss',
  host: { '[class]': 'hostClass()' },
})
export class HeadingComponent {
  /** "h1" to "h5", or "h2-profile". */
  readonly heading = input<string | undefined>('h2');
  readonly headingStyle = input<string>();
  readonly color = input<string | undefined>('grey-500');
  readonly class = input<string | undefined>('');
  readonly icon = input<string>();
  readonly iconAriaLabel = input<string>();
  readonly iconColor = input<string>();

  protected readonly hostClass = computed(() => `ion-color-${this.color() || 'grey-500'} ${this.class() ?? ''}`);
  protected readonly typography = computed(() => this.headingStyle() || this.heading() || '');
}
