import { Component, input, type OnChanges, output, type SimpleChanges } from '@angular/core';
import { IonIcon } from '@shared/icons/icon.component';
import { choose } from '../forms/choose';

export interface TileOption<Value = string> {
  name: string;
  value: Value;
  /** Written by the group. */
  isChecked?: boolean;
  /** What screen readers say in place of the name, followed by whether it is available. */
  aria?: string;
}

/** Tiles of which any number can be on. Records and list belong to the screen and are changed in place. */
@Component({
  selector: 'app-tile-group',
  imports: [IonIcon],
  templateUrl: './tile-group.component.html',
  styleUrl: './tile-group.component.scss',
})
export class TileGroupComponent<Value> implements OnChanges {
  readonly name = input<string>();
  readonly options = input<TileOption<Value>[]>([]);
  readonly selectedOptions = input<Value[]>([]);
  readonly disabled = input(false);
  readonly onChange = output();

  ngOnChanges({ selectedOptions }: SimpleChanges): void {
    if (!selectedOptions) return;
    for (const option of this.options()) option.isChecked = this.selectedOptions().includes(option.value);
  }

  protected toggle(option: TileOption<Value>): void {
    option.isChecked = !option.isChecked;
    choose(this.selectedOptions(), option.value, option.isChecked);
    this.onChange.emit();
  }
}
