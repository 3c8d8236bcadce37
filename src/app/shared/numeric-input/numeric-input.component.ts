import { booleanAttribute, Component, effect, input, numberAttribute, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@shared/icons/icon.component';
import { IonInput } from '@ionic/angular/ion-input';
import { AnnouncingValueAccessor } from '../forms/value-accessor';

/** A number to type, or to step through with the buttons beside it. */
@Component({
  selector: 'app-numeric-input',
  imports: [IonButton, IonIcon, IonInput, ReactiveFormsModule],
  templateUrl: './numeric-input.component.html',
  styleUrl: './numeric-input.component.scss',
})
export class NumericInputComponent extends AnnouncingValueAccessor<number> {
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly required = input(false, { transform: booleanAttribute });
  /** For screen readers, where no frame names the field. */
  readonly label = input<string>();
  readonly stepping = input(1, { transform: numberAttribute });

  /** What stands in the text field. A value that was typed isn't written back into it, or half a number would vanish. */
  protected readonly text = new FormControl<number | null>(null);
  private readonly isDisabledByForm = signal(false);

  constructor() {
    super();
    this.text.valueChanges.pipe(takeUntilDestroyed()).subscribe(value => this.takeNewValue(value));
    effect(() =>
      this.disabled() || this.isDisabledByForm()
        ? this.text.disable({ emitEvent: false })
        : this.text.enable({ emitEvent: false }),
    );
  }

  override writeValue(value: number | null): void {
    this.text.setValue(value, { emitEvent: false });
    this.takeNewValue(value);
    this.announce(value);
  }

  setDisabledState(isDisabled: boolean): void {
    this.isDisabledByForm.set(isDisabled);
  }

  setValue(direction: 'up' | 'down'): void {
    const step = direction === 'up' ? this.stepping() : -this.stepping();
    // Steps of a tenth leave no binary dust behind.
    this.writeValue(Number((Number(this.value()) + step).toFixed(10)));
  }
}
