import { Component, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonIcon } from '@shared/icons/icon.component';
import { switchMap } from 'rxjs';

/** A box that has to be ticked, and what to say while it isn't. */
@Component({
  selector: 'app-confirmation-box',
  imports: [IonCheckbox, IonIcon, ReactiveFormsModule],
  template: `
    <ion-checkbox
      class="tick-row"
      alignment="start"
      justify="start"
      labelPlacement="end"
      required
      [formControl]="control()"
      ><ng-content
    /></ion-checkbox>
    <div aria-live="polite">
      @if (changes() && control().showError()) {
        <p class="warning"><ion-icon aria-hidden="true" name="zv-alert-triangle-line" />{{ warning() }}</p>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      margin-block: 1rem;
    }
    ion-checkbox::part(label) {
      white-space: normal;
    }
    .warning {
      display: flex;
      gap: 0.5rem;
      margin: 0.5rem 0 0;
      color: var(--zv-red-500);
    }
    ion-icon {
      flex: none;
      width: 1.25rem;
      height: 1lh;
    }
  `,
})
export class ConfirmationBoxComponent {
  readonly control = input.required<FormControl<boolean>>();
  readonly warning = input('');
  protected readonly changes = toSignal(toObservable(this.control).pipe(switchMap(control => control.events)));
}
