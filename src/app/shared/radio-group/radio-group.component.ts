import { Component, computed, type AfterContentInit, input } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { ValueAccessor } from '../forms/value-accessor';

export interface RadioOption {
  id?: unknown;
  /** What the person reads. */
  name: string;
  /** Below the name. */
  description?: string;
  value?: unknown;
}

/** A choice of one from a list. The control holds the chosen option's key, or the option itself. */
@Component({
  selector: 'zv-radio-group',
  imports: [IonItem, IonRadio, IonRadioGroup],
  templateUrl: './radio-group.component.html',
  styleUrl: './radio-group.component.scss',
})
export class RadioGroupComponent extends ValueAccessor<unknown> implements AfterContentInit {
  readonly options = input<RadioOption[]>([]);
  /** Which field of an option is its key. */
  readonly valueField = input<keyof RadioOption>('id');
  /** The control holds the chosen option, not its key. */
  readonly originalForm = input(false);
  readonly disabled = input(false);
  readonly size = input('small');
  readonly radioStyle = input<'default' | 'default-grid' | 'oval' | 'oval-grid'>('default');

  protected readonly isOval = computed(() => this.radioStyle().startsWith('oval'));
  protected readonly selectedValue = computed(() => this.keyOf(this.value()));

  /** A value that is none of the options is no choice; taking it away shows no error. */
  ngAfterContentInit(): void {
    const control = this.ngControl?.control;
    const value: unknown = control?.value ?? null;
    if (!control || value === null || this.options().some(option => option[this.valueField()] === this.keyOf(value)))
      return;
    control.setValue(null);
    control.markAsUntouched();
    control.markAsPristine();
  }

  writeValue(value: unknown): void {
    this.takeNewValue(value);
  }

  protected onOptionSwitch(key: unknown): void {
    const option = this.options().find(candidate => candidate[this.valueField()] === key);
    this.writeValue(this.originalForm() ? option : key);
  }

  private keyOf(value: unknown): unknown {
    return this.originalForm() ? (value as RadioOption | null)?.[this.valueField()] : value;
  }
}
