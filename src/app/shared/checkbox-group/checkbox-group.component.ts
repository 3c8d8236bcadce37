import {
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  type OnChanges,
  output,
  type SimpleChanges,
} from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonIcon } from '@shared/icons/icon.component';
import { IonItem } from '@ionic/angular/ion-item';
import { choose } from '../forms/choose';

export interface CheckboxOption<Id = unknown> {
  id: Id;
  name: string;
  /** Written by the group. */
  isChecked?: boolean;
  /** For the square style. */
  icon?: string;
  /** What screen readers say in place of the name. */
  aria?: string;
}

const itemClasses: Record<string, string> = { default: 'zv-checkbox', oval: 'oval-checkbox' };

/** Choices of which any number can be ticked. Records and list belong to the screen and are changed in place. */
@Component({
  selector: 'app-checkbox-group',
  imports: [IonCheckbox, IonIcon, IonItem],
  templateUrl: './checkbox-group.component.html',
  styleUrl: './checkbox-group.component.scss',
  host: { role: 'group' },
  // eslint-disable-next-line @angular-eslint/prefer-on-push-component-change-detection -- two groups may show the same records
  changeDetection: ChangeDetectionStrategy.Eager,
})
export class CheckboxGroupComponent<Id> implements OnChanges {
  readonly options = input<CheckboxOption<Id>[]>([]);
  readonly selectedOptions = input<Id[]>([]);
  /** "default", "oval" or "square". */
  readonly checkboxStyle = input('default');
  readonly selectionChange = output<Id[]>();

  protected readonly itemClass = computed(() => itemClasses[this.checkboxStyle()] ?? 'square-checkbox');

  ngOnChanges({ selectedOptions }: SimpleChanges): void {
    if (!selectedOptions) return;
    for (const option of this.options()) option.isChecked = this.selectedOptions().includes(option.id);
  }

  updateOptions(option: CheckboxOption<Id>, isChecked: boolean): void {
    option.isChecked = isChecked;
    choose(this.selectedOptions(), option.id, isChecked);
    this.selectionChange.emit(this.selectedOptions());
  }

  protected spokenName({ aria, name }: CheckboxOption): string {
    return aria || name.replace('-', ' to ');
  }
}
