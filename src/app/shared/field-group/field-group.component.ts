import { afterEveryRender, Component, computed, contentChildren, ElementRef, inject, input } from '@angular/core';
import { NgControl } from '@angular/forms';
import { refusalOf } from '@core/api/field-refusals';
import { dressSelect } from '../input/dress-select';

/**
 * Fields that belong together, in one frame. Each brings its label; what has the class `wide` takes a row of its own.
 * What is wrong stands below the frame, in elements of the class `warn` that are there only while something is; what the
 * back end has against a field takes their place.
 */
@Component({
  selector: 'app-field-group',
  template: `
    <div class="frame" role="group" [attr.aria-label]="label()"><ng-content /></div>
    <div aria-live="polite">
      @for (refusal of refusals(); track $index) {
        <p class="warn">{{ refusal }}</p>
      } @empty {
        <ng-content select=".warn" />
      }
    </div>
  `,
  styleUrl: './field-group.component.scss',
})
export class FieldGroupComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly dressed = new WeakSet<Element>();

  /** For screen readers. */
  readonly label = input<string>();

  private readonly controls = contentChildren(NgControl, { descendants: true });
  protected readonly refusals = computed(() =>
    this.controls().flatMap(({ control }) => (control?.showError() && refusalOf(control)) || []),
  );

  constructor() {
    afterEveryRender({
      read: () => {
        for (const select of this.element.querySelectorAll<HTMLIonSelectElement>('ion-select')) {
          if (!this.dressed.has(select)) dressSelect(select, labelOf(select));
          this.dressed.add(select);
        }
      },
    });
  }
}

/** One that may need two lines stands in a slot. */
const labelOf = (select: HTMLIonSelectElement) =>
  select.label ?? select.querySelector('[slot=label]')?.textContent?.trim();
