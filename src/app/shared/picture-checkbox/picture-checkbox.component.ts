import { booleanAttribute, Component, computed, input, model } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { IonIcon } from '@shared/icons/icon.component';

/** A choice with a picture. What it holds stands below its title. */
@Component({
  selector: 'app-picture-checkbox',
  imports: [IonIcon],
  template: `
    <label [class.ticked]="checked()" [class.boxed]="hasBox()">
      <input
        #box
        type="checkbox"
        [checked]="checked()"
        [attr.aria-label]="ariaLabel()"
        (change)="checked.set(box.checked)"
      />
      <span class="texts">
        <strong>{{ title() }}</strong>
        <ng-content />
      </span>
      <span class="picture" [style.background]="checked() && !hasBox() ? null : 'var(--zv-' + fill() + ')'">
        @if (checked() && !hasBox()) {
          <ion-icon name="zv-checkmark" aria-hidden="true" />
        } @else {
          <img alt="" [src]="image()" />
        }
      </span>
    </label>
  `,
  styleUrl: './picture-checkbox.component.scss',
})
export class PictureCheckboxComponent {
  readonly title = input.required<string>();
  /** One of the app's pictures, and the colour behind it. */
  readonly picture = input.required<string>();
  readonly fill = input.required<string>();
  readonly checked = model(false);
  /** Without a box to tick, the tick takes the picture's place. */
  readonly hasBox = input(false, { transform: booleanAttribute });
  /** In place of all that the label holds. */
  readonly ariaLabel = input<string>();

  protected readonly image = computed(() => brandImage(this.picture()));
}
