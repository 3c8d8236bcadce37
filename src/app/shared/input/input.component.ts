import {
  type AfterViewChecked,
  booleanAttribute,
  Component,
  computed,
  contentChild,
  effect,
  ElementRef,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { NgControl } from '@angular/forms';
import { refusalOf } from '@core/api/field-refusals';
import { IonIcon } from '@shared/icons/icon.component';
import { dressSelect } from './dress-select';

/** The fields that a frame can hold, and what they can do when their native field is within reach. */
const fields =
  'ion-input, ion-textarea, ion-searchbar, ion-select, ion-radio-group, app-checkbox-group, .frame > [role=group]';
type Field = HTMLElement & { getInputElement?: () => Promise<HTMLElement> };

let count = 0;

/** The frame of every form field: label, border, icon, and the texts that warn and inform. */
@Component({
  selector: 'zelvo-input',
  imports: [IonIcon],
  templateUrl: './input.component.html',
  styleUrl: './input.component.scss',
  host: { '[attr.icon]': 'icon() || null', '[class.no-border]': 'noBorder()' },
})
export class InputComponent implements AfterViewChecked {
  readonly label = input<string>();
  readonly size = input<'default' | 'large'>('default');
  readonly isRequired = input(false, { transform: booleanAttribute });
  readonly icon = input<string>();
  /** In place of the common rule, by which a field's errors show once the person has been there. */
  readonly hasError = input<boolean | undefined, unknown>(undefined, {
    transform: value => (value === undefined ? undefined : booleanAttribute(value)),
  });
  readonly noBorder = input(false, { transform: booleanAttribute });

  private readonly control = contentChild(NgControl, { descendants: true });
  protected readonly isWrong = computed(() => this.hasError() ?? !!this.control()?.control?.showError());
  protected readonly refusal = computed(() => {
    const control = this.control()?.control;
    return control?.showError() ? refusalOf(control) : undefined;
  });
  protected readonly id = `field-${count++}`;
  /** What screen readers take for the field; a press on the label leads to it. */
  protected readonly native = signal<HTMLElement | undefined>(undefined);
  private readonly frame = viewChild.required<ElementRef<HTMLElement>>('frame');
  private field?: Field;

  constructor() {
    // The asterisk is for the eye.
    effect(() => this.native()?.setAttribute('aria-required', `${this.isRequired()}`));
  }

  ngAfterViewChecked(): void {
    const field = this.frame().nativeElement.querySelector<Field>(fields);
    if (field && field !== this.field) this.connect((this.field = field));
  }

  /** Tells screen readers that label and texts belong to the field. What the screen says itself stays. */
  private connect(field: Field): void {
    const add = (name: string, value?: string) => value && !field.hasAttribute(name) && field.setAttribute(name, value);
    const native = field.matches('ion-radio-group') ? Promise.resolve(field) : field.getInputElement?.();
    void native?.then(element => this.native.set(element));
    add('aria-describedby', `${this.id}-description ${this.id}-texts`);
    if (field.matches('ion-select')) dressSelect(field as HTMLIonSelectElement, this.label());
    if (field.hasAttribute('aria-label')) return;
    // The others keep their native field to themselves, out of an id's reach.
    if (field.matches('ion-input, ion-textarea')) add('aria-labelledby', this.label() && this.id);
    else add('aria-label', this.label());
  }
}
