import { Component, computed, input, model } from '@angular/core';
import { brandImage } from '@core/config/app-config';
import { IonIcon } from '@shared/icons/icon.component';

/** A choice whose picture is its tick box. What it holds stands below its title. */
@Component({
  selector: 'app-picture-checkbox',
  imports: [IonIcon],
  template: `
    <label [class.ticked]="checked()">
      <input
        #box
        type="checkbox"
        [checked]="checked()"
        [attr.aria-label]="ariaLabel()"
        (change)="checked.set(box.checked)"
      />
      <span class="picture" [style.background]="checked() ? null : 'var(--zv-' + fill() + ')'">
        @if (checked()) {
          <ion-icon name="zv-checkmark" aria-hidden="true" />
        } @else {
          <img alt="" [src]="image()" />
        }
      </span>
      <span class="texts">
        <strong>{{ title() }}</strong>
        <ng-content />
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
  /** In place of all that the label holds. */
  readonly ariaLabel = input<string>();

  protected readonly image = computed(() => brandImage(this.picture()));
}
