import { booleanAttribute, Component, ElementRef, inject, input, linkedSignal, output } from '@angular/core';
import { injectIntoSight } from '@core/util/into-sight';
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
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly bringIntoSight = injectIntoSight();

  readonly title = input<string>();
  readonly isPanelExpanded = input(true);
  readonly headingType = input('h5');
  readonly headingStyle = input<string>();
  readonly headingColor = input('');
  readonly icon = input<string>();
  readonly iconColor = input<string>();
  readonly color = input('');
  readonly noPadding = input(false, { transform: booleanAttribute });
  readonly expand = output<void>();
  readonly collapse = output<void>();

  protected readonly isExpanded = linkedSignal(this.isPanelExpanded);

  protected toggle(): void {
    this.isExpanded.update(isExpanded => !isExpanded);
    if (this.isExpanded()) this.bringIntoSight(() => this.element);
    (this.isExpanded() ? this.expand : this.collapse).emit();
  }
}
