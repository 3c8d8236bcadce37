/*
 * Ties a form field to the calendar in both directions. Opening passes the control's value to the
 * modal, and the result goes back as a date for the form and as text for the field. Values that
 * come from the form itself arrive through `valueChanges` and are written as text by `show`, which
 * also adds or removes the clear button. All fields share `isModalOpen`, so a second one can't
 * open while a calendar is up.
 */
import {
  type AfterViewInit,
  computed,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
  output,
  ViewContainerRef,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NgControl } from '@angular/forms';
import { writeDate } from '@core/dates';
import { OverlaysService } from '@core/overlays/overlays.service';
import { startWith } from 'rxjs';
import { ClearDateComponent } from './clear-date.component';
import { type DatePickerConfig, type Day, fieldDefaults, patternOf, readDay } from './date-picker-config';
import { DatePickerService } from './date-picker.service';
import { type PickedDate, VardipickModalComponent } from './vardipick-modal.component';

/** A text field that takes its date from a calendar. The form gets the date itself, the field shows it as text. */
@Directive({
  selector: '[vardipick]',
  exportAs: 'vardipick',
  host: {
    // The calendar takes the place of the phone's keyboard.
    inputmode: 'none',
    '(ionFocus)': 'onFocus($event)',
    '(click)': 'openDatePicker()',
    '(keydown.enter)': '$event.preventDefault(); openDatePicker()',
  },
})
export class VardipickDirective implements AfterViewInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /**
   * Only a form directive on this very element will do; without one, creating the directive fails.
   */
  private readonly field = inject(NgControl, { self: true });
  private readonly overlays = inject(OverlaysService);
  private readonly datePickerService = inject(DatePickerService);
  private readonly container = inject(ViewContainerRef);
  private readonly destroyRef = inject(DestroyRef);

  /**
   * The bare attribute `vardipick` passes an empty text, which becomes an empty config.
   */
  readonly dateConfig = input<DatePickerConfig, DatePickerConfig | ''>(
    {},
    { alias: 'vardipick', transform: config => config || {} },
  );
  readonly dataTestId = input('vardipick');
  readonly ionChange = output<{ detail: { value: string } }>();

  private readonly inputDateConfig = computed(() => ({ ...fieldDefaults, ...this.dateConfig() }));

  ngAfterViewInit(): void {
    const { valueChanges, value } = this.field.control!;
    // `valueChanges` doesn't repeat the value that is already there, so the stream starts with it.
    valueChanges.pipe(startWith(value), takeUntilDestroyed(this.destroyRef)).subscribe(value => this.show(value));
  }

  /**
   * Opens for who comes from another control. A calendar that closes only gives the focus back, and opens again by a tap.
   */
  protected onFocus(event: Event): void {
    if ((event as CustomEvent<FocusEvent>).detail.relatedTarget) void this.openDatePicker();
  }

  async openDatePicker(): Promise<void> {
    const { control } = this.field;
    if (this.datePickerService.isModalOpen || control!.disabled) return;
    // Set before the first `await`: a focus and a click from the same tap come one after the
    // other, and the second must find it true.
    this.datePickerService.isModalOpen = true;
    try {
      const modal = await this.overlays.modal({
        component: VardipickModalComponent,
        cssClass: ['vardipick', 'fullpage-modal'],
        componentProps: {
          objConfig: this.inputDateConfig(),
          selectedDate: control!.value as Day | null,
          dataTestId: this.dataTestId(),
        },
      });
      const { data } = await modal.closed;
      // Without data the calendar was only closed, and the control keeps its value.
      if (data) this.take(data);
    } finally {
      // Also reached when the modal fails to open; otherwise no field could open a calendar again.
      this.datePickerService.isModalOpen = false;
    }
  }

  private take({ date, formattedDate }: PickedDate): void {
    const control = this.field.control!;
    control.markAsDirty();
    // The first call writes the text into the field, the second puts the date in the form without
    // handing it to the field. In the other order the form would end up with the text.
    control.setValue(formattedDate);
    control.setValue(date, { emitModelToViewChange: false });
    // Leaving out the view above also leaves out `ngModelChange`, so the date is reported here.
    this.field.viewToModelUpdate(date);
    this.ionChange.emit({ detail: { value: formattedDate } });
  }

  /** A form may hold the date itself, or a text that is written another way. */
  private show(value: Day | null): void {
    const { clearButton, dateFormat } = this.inputDateConfig();
    // Text that doesn't begin like 2024-03-05 stays as it is. One that does is rewritten, to
    // 05/03/2024 with the format DD/MM/YYYY.
    const isTyped = typeof value === 'string' && !/^\d{4}-\d\d-\d\d/.test(value);
    const day = isTyped ? undefined : readDay(value, dateFormat);
    // Goes to the field alone. Setting the control here would emit `valueChanges` and lead back to
    // this method.
    if (day) this.field.valueAccessor?.writeValue(writeDate(day, patternOf(dateFormat)));
    if (clearButton) this.offerToClear(!!value);
  }

  private offerToClear(hasValue: boolean): void {
    if (!hasValue) this.container.clear();
    // `show` runs at each change of value, but one button is enough.
    if (!hasValue || this.container.length) return;
    // The button is inserted next to the field and placed absolutely, so their common parent has
    // to be its frame.
    this.element.parentElement!.style.position = 'relative';
    this.container.createComponent(ClearDateComponent).instance.clear.subscribe(() => {
      this.field.control!.markAsDirty();
      // Comes back through `show` as an empty value, which takes the button away.
      this.field.control!.setValue('');
    });
  }
}
