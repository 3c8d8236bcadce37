/*
 * Lists the name and display name of each service category of a rate, separated by commas, after
 * an icon that is hidden from screen readers and a label that is there for them.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';

/** The service categories of one rate, on one line. */
@Component({
  selector: 'app-support-service-types',
  imports: [IonIcon],
  template: `
    <span class="screen-reader-only">Rate service categories</span>
    <ion-icon name="zv-list-line" aria-hidden="true" />
    <span>
      @for (type of budgetSupportTypes(); track type.id) {
        <strong>{{ type.name }}</strong> ({{ type.displayName }}){{ $last ? '' : ', ' }}
      }
    </span>
  `,
  styles: `
    :host {
      display: flex;
      gap: 0.625rem;
      color: var(--zv-grey-400);
    }
    ion-icon {
      flex: none;
      width: 1.25rem;
      height: 1lh;
      color: var(--zv-purple-400);
    }
    strong {
      font-weight: 600;
    }
  `,
})
export class SupportServiceTypesComponent {
  /**
   * Null and an empty list both leave the list blank, while the label and icon stay. The ids must
   * be unique, as they track the entries.
   */
  readonly budgetSupportTypes = input<{ id: string; name: string; displayName: string }[] | null>([]);
}
