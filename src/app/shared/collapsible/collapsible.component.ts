import { Component, input, linkedSignal, output } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';
import { HeadingComponent } from '../heading/heading.component';

/** A heading that opens and closes what stands under it. */
@Component({
  selector: 'app-collapsible',
  imports: [HeadingComponent, IonIcon],
  templateUrl: './collapsible.component.html',
  styleUrl: './collapsible.component.scss',
  // The title is a heading here, and no tooltip.
  host: { '[attr.title]': 'null' },
})
export class CollapsibleComponent {
  readonly title = input<string>();
  readonly isPanelExpanded = input(true);
  readonly headingType = input('h5');
  readonly headingStyle = input<string>();
  readonly headingColor = input('');
  readonly icon = input<string>();
  readonly iconColor = input<string>();
  readonly color = input('');
  readonly noPadding = input(false);
  readonly expand = output<void>();
  readonly collapse = output<void>();

  protected readonly isExpanded = linkedSignal(this.isPanelExpanded);

  protected toggle(): void {
    this.isExpanded.update(isExpanded => !isExpanded);
    (this.isExpanded() ? this.expand : this.collapse).emit();
  }
}
