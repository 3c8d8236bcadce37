/*
 * Fills a dialog form from the rate that its opener passes in, keeps the price of that rate
 * current while the worker edits, and hands the edited rate back on submit. Data goes from the
 * inputs through ngOnInit into the form, and from the form through details() into the result.
 * Changes that bear on the price go to `price`, which waits, then calls question() and puts the
 * answer in a signal that the limit warning reads. The type of rate stands twice, in the form and
 * in the isFlat signal, and followChanges keeps the two in step.
 */
import { Component, computed, DestroyRef, inject, input, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import {
  EMPTY_RATE_SCHEDULE,
  MINIMUM_AGREEMENT_RATE,
  rateAmountValidators,
  type RateSchedule,
} from '@domains/agreements/agreement-record';
import { limitOf } from '@domains/agreements/price-limit';
import type { RateEvent } from '@domains/agreements/agreements.service';
import type { ServiceCategory } from '@domains/agreements/offer';
import { injectCloseOwnModal } from '@core/overlays/own-modal';
import { isDeepEqual } from '@core/util/equality';
import type { Dollars } from '@core/util/money';
import { IonInput } from '@ionic/angular/ion-input';
import { LoaderService } from '@core/overlays/loader.service';
import { BannerComponent } from '@shared/banner/banner.component';
import { ButtonComponent } from '@shared/button/button.component';
import { CheckboxGroupComponent, type CheckboxOption } from '@shared/checkbox-group/checkbox-group.component';
import { DialogFrameComponent } from '@shared/dialog-frame/dialog-frame.component';
import { injectShowFirstError } from '@shared/forms/show-first-error';
import { IonIcon } from '@shared/icons/icon.component';
import { InputComponent } from '@shared/input/input.component';
import { NdisPriceLimitAlertComponent } from '@shared/ndis-price-limit-alert/ndis-price-limit-alert.component';
import { RadioGroupComponent } from '@shared/radio-group/radio-group.component';
import { merge, type Observable } from 'rxjs';
import { RateAmountComponent } from './rate-amount.component';
import { injectRatePrice, type PriceQuestion } from './rate-price';
import { ServiceCategoriesHelpComponent } from './service-categories-help.component';

/**
 * Days and times double as keys of RateSchedule: ngOnInit reads the flags by these names and
 * schedule() writes them back.
 */
type Day = 'weekday' | 'saturday' | 'sunday' | 'publicHoliday';
type TimeOfDay = 'daytime' | 'evening' | 'overnight';

/** The rate as the worker saved it. */
export interface RateDetails {
  flatRate: boolean;
  rateName: string;
  rateDescription: string;
  /**
   * Carries no ticks for a flat rate, even when boxes were ticked before the switch to flat.
   */
  rateSchedule: RateSchedule;
  budgetSupportTypes: ServiceCategory[];
  /** Dollars, as they were typed. */
  rateCents: Dollars | string;
  /**
   * Taken from the last answer about the price; false when there is none.
   */
  showCapRateBanner: boolean;
  /** It is not what it was. */
  displaySegment: boolean;
}

/**
 * A tick is complete at once, so its wait is short. Each new change restarts the wait: two ticks
 * 100 ms apart make one question, 300 ms after the first.
 */
const changeMs = 200;
/** An amount takes several keys. */
const typingMs = 700;

const option = <Id extends string>(id: Id, name: string): CheckboxOption<Id> => ({
  id,
  name,
  aria: name.replaceAll('–', 'to'),
});

/** All about one rate of an agreement. Closes with `RateDetails`, or nothing. */
@Component({
  selector: 'app-rate-details',
  imports: [
    DialogFrameComponent,
    BannerComponent,
    ButtonComponent,
    CheckboxGroupComponent,
    InputComponent,
    IonIcon,
    IonInput,
    NdisPriceLimitAlertComponent,
    RadioGroupComponent,
    RateAmountComponent,
    ReactiveFormsModule,
    ServiceCategoriesHelpComponent,
  ],
  templateUrl: './rate-details.component.html',
  styleUrl: './rate-details.component.scss',
})
export class RateDetailsComponent implements OnInit {
  readonly closeModal = injectCloseOwnModal<RateDetails>();
  private readonly destroyRef = inject(DestroyRef);
  private readonly showFirstError = injectShowFirstError();
  protected readonly loaderService = inject(LoaderService);

  /** Dollars. */
  readonly rateCents = input<Dollars | string | null>(null);
  /**
   * Stands in as the first answer about the price, so an opened rate needs no request until
   * something changes.
   */
  readonly netRate = input<number>();
  readonly rateName = input('');
  readonly rateDescription = input<string | null>('');
  readonly flatRate = input(false);
  readonly rateSchedule = input<RateSchedule | null>(null);
  readonly budgetSupportTypes = input<ServiceCategory[]>([]);
  /**
   * An empty list means that there is nothing to choose: the form then demands no category and
   * hands back the ones it was given.
   */
  readonly availableBudgetSupportTypes = input<ServiceCategory[]>([]);
  readonly minimumHourlyRate = input(MINIMUM_AGREEMENT_RATE);
  readonly agreementGrandfatheredAt = input<string | null>(null);
  readonly postedJobId = input<string | null>(null);
  readonly consumerId = input<string | null>(null);
  readonly consumerUuid = input<string | null>();
  readonly supportProviderUuid = input<string | null>();
  readonly priceLimitAlertData = input<Omit<RateEvent, 'rate'>>({});
  readonly isNewRate = input(false);

  protected readonly rateTypeOptions = [
    { id: false, name: 'Hourly rate' },
    { id: true, name: 'Flat rate' },
  ];
  protected readonly dayOfWeekOptions = [
    option<Day>('weekday', 'Weekday (Mon–Fri)'),
    option<Day>('saturday', 'Saturday'),
    option<Day>('sunday', 'Sunday'),
    option<Day>('publicHoliday', 'Public Holiday'),
  ];
  protected readonly timeOfDayOptions = [
    option<TimeOfDay>('daytime', 'Daytime (ends between 6am – 8pm)'),
    option<TimeOfDay>('evening', 'Evening (ends between 8pm – Midnight)'),
    option<TimeOfDay>('overnight', 'Overnight active (starts and/or ends between Midnight – 6am)'),
  ];
  protected readonly allBudgetSupportTypesOptions = computed(() =>
    this.availableBudgetSupportTypes().map(({ id, displayName }) => ({ id, name: displayName })),
  );

  /**
   * The form's rateType as a signal, so that exceedingRate can react to it. It must stay above the
   * form, as must whenHourly, because controls run their validators while they are being
   * constructed.
   */
  protected readonly isFlat = signal(false);
  /** The rules of an hourly rate hold for no other. */
  private readonly whenHourly =
    (rule: ValidatorFn): ValidatorFn =>
    control =>
      this.isFlat() ? null : rule(control);

  /**
   * Categories are held by id here, while the inputs and the result carry whole objects. The rules
   * for the amount are composed anew at each check because they depend on the type of rate and on
   * the minimum. Reading a signal inside a validator does not start a new check when the signal
   * changes, so followChanges starts one when the type does. Times of day have no rule and may
   * stay empty.
   */
  protected readonly rateDetailsForm = new FormGroup({
    rateType: new FormControl(false, { nonNullable: true }),
    rateName: new FormControl('', { nonNullable: true, validators: Validators.required }),
    rateDescription: new FormControl('', { nonNullable: true }),
    budgetSupportTypes: new FormControl<string[]>([], {
      nonNullable: true,
      validators: this.whenHourly(control =>
        this.availableBudgetSupportTypes().length ? Validators.required(control) : null,
      ),
    }),
    dayOfWeek: new FormControl<Day[]>([], {
      nonNullable: true,
      validators: this.whenHourly(Validators.required),
    }),
    timeOfDay: new FormControl<TimeOfDay[]>([], { nonNullable: true }),
    rateAmount: new FormControl<Dollars | string | null>(null, control =>
      Validators.compose(rateAmountValidators(this.isFlat(), this.minimumHourlyRate()))!(control),
    ),
  });
  private readonly controls = this.rateDetailsForm.controls;
  /** The groups of tick boxes change these in place. */
  protected chosenCategories: string[] = [];
  protected chosenDays: Day[] = [];
  protected chosenTimes: TimeOfDay[] = [];
  protected readonly showOvernightBanner = signal(false);

  /**
   * Takes a function rather than a value, because the form is read when the wait is over, not when
   * the change comes.
   */
  protected readonly price = injectRatePrice()(() => this.question());
  /** The rate as far as it is known, for the warning about its limit. */
  protected readonly exceedingRate = computed(() => {
    // Controls are not signals, so typing alone does not run this again. The details are read
    // afresh when a new answer arrives or another signal read here changes.
    const limit = limitOf(this.price.answer(), !this.availableBudgetSupportTypes().length);
    return limit.exceedCapRate && !this.isFlat() ? { ...this.details(), ...limit } : undefined;
  });

  ngOnInit(): void {
    // A flat rate starts with no boxes ticked, whatever schedule came with it. For an hourly one,
    // flags for saturday and evening give ['saturday'] and ['evening'].
    const schedule = this.flatRate() ? null : this.rateSchedule();
    const marked = <Id extends keyof RateSchedule>(options: CheckboxOption<Id>[]) =>
      options.map(({ id }) => id).filter(id => schedule?.[id]);
    // A saved category that is no longer available would have no box to untick, so it is dropped
    // from the choice.
    const known = this.availableBudgetSupportTypes().map(({ id }) => id);
    this.chosenCategories = this.budgetSupportTypes()
      .map(({ id }) => id)
      .filter(id => known.includes(id));
    this.chosenDays = marked(this.dayOfWeekOptions);
    this.chosenTimes = marked(this.timeOfDayOptions);
    // Has to come before setValue, which runs the validators, and these ask isFlat which rules
    // hold.
    this.isFlat.set(this.flatRate());
    // Each list is copied, so that a group of boxes changing its own array cannot alter the form's
    // value unnoticed.
    this.rateDetailsForm.setValue({
      rateType: this.flatRate(),
      rateName: this.rateName(),
      rateDescription: this.rateDescription() ?? '',
      budgetSupportTypes: [...this.chosenCategories],
      dayOfWeek: [...this.chosenDays],
      timeOfDay: [...this.chosenTimes],
      rateAmount: this.rateCents(),
    });
    this.price.answer.set({ rateWithFee: this.netRate() });
    // Comes last, so that filling in the form does not count as a change and ask for a price.
    this.followChanges();
  }

  /**
   * Setting a value from code marks nothing as dirty or touched, so both are done by hand. The
   * copy keeps the control's value apart from the array that the boxes go on changing.
   */
  protected choose<Id>(control: FormControl<Id[]>, chosen: Id[]): void {
    control.markAsDirty();
    control.markAsTouched();
    control.setValue([...chosen]);
  }

  protected onTimeOfDayChange(chosen: TimeOfDay[]): void {
    this.choose(this.controls.timeOfDay, chosen);
    this.showOvernightBanner.set(chosen.includes('overnight'));
  }

  protected close(): void {
    void this.closeModal();
  }

  protected onSubmit(): void {
    // Fields that the worker never visited count as touched from here on, so their errors can show
    // too.
    this.rateDetailsForm.markAllAsTouched();
    if (this.rateDetailsForm.invalid) return this.showFirstError();
    const details = this.details();
    const received = {
      flatRate: this.flatRate(),
      rateName: this.rateName(),
      rateDescription: this.rateDescription() ?? '',
      rateSchedule: this.rateSchedule() ?? EMPTY_RATE_SCHEDULE,
      budgetSupportTypes: this.budgetSupportTypes(),
      rateCents: this.rateCents(),
    };
    const result: RateDetails = {
      ...details,
      showCapRateBanner: !!this.price.answer()?.exceedCapRate,
      displaySegment: !isDeepEqual(details, received),
    };
    void this.closeModal(result);
  }

  private followChanges(): void {
    const { rateType, rateAmount, dayOfWeek, timeOfDay, budgetSupportTypes } = this.controls;
    // The DestroyRef is passed in because this runs from ngOnInit, outside the injection context
    // in which takeUntilDestroyed could find it by itself.
    const follow = (changes: Observable<unknown>, react: () => void) =>
      changes.pipe(takeUntilDestroyed(this.destroyRef)).subscribe(react);
    follow(rateType.valueChanges, () => {
      this.isFlat.set(rateType.value);
      // The new type changes which rules hold, so these three are checked again. Each check also
      // emits valueChanges and thereby asks for the price: first with 700 ms, then twice with 200
      // ms. The last one counts, so a switch of type asks after 200 ms.
      for (const control of [rateAmount, dayOfWeek, budgetSupportTypes]) control.updateValueAndValidity();
    });
    // Keys at 0 and 300 ms lead to one question at 1000 ms. A tick that follows replaces the
    // longer wait with the short one.
    follow(rateAmount.valueChanges, () => this.price.ask(typingMs));
    follow(merge(dayOfWeek.valueChanges, timeOfDay.valueChanges, budgetSupportTypes.valueChanges), () =>
      this.price.ask(changeMs),
    );
  }

  private details() {
    const { rateType, rateName, rateDescription, budgetSupportTypes, rateAmount } = this.rateDetailsForm.getRawValue();
    const available = this.availableBudgetSupportTypes();
    // Ticked ids become whole categories again, in the order of the available list and not of the
    // ticking: with A, B and C available, ticking C and then A gives A, C.
    return {
      flatRate: rateType,
      rateName,
      rateDescription,
      rateSchedule: this.schedule(),
      budgetSupportTypes: available.length
        ? available.filter(({ id }) => budgetSupportTypes.includes(id))
        : this.budgetSupportTypes(), // there was nothing to choose
      rateCents: rateAmount!,
    };
  }

  private schedule(): RateSchedule {
    const { rateType, dayOfWeek, timeOfDay } = this.rateDetailsForm.getRawValue();
    // Ticks stay in the controls while the rate is flat and are merely passed over here, so
    // switching back to hourly brings them back. For an hourly rate, weekday and evening set those
    // two flags on top of the empty schedule.
    const marked = rateType ? [] : [...dayOfWeek, ...timeOfDay];
    return { ...EMPTY_RATE_SCHEDULE, ...Object.fromEntries(marked.map(flag => [flag, true])) };
  }

  private question(): PriceQuestion {
    const { rateAmount, dayOfWeek, budgetSupportTypes } = this.controls;
    // Without a valid amount and day there is nothing to ask; RatePrice then clears its answer and
    // sends no request. Missing categories do not hold the question back, they are just left out
    // of it, together with the job's id.
    if (rateAmount.invalid || dayOfWeek.invalid) return undefined;
    const categories = budgetSupportTypes.value;
    return {
      baseRate: Number(rateAmount.value),
      consumerId: this.consumerId(),
      grandfatheredAt: this.agreementGrandfatheredAt(),
      timeAndPlace: { rateSchedule: this.schedule() },
      ...(categories.length ? { budgetSupportTypes: categories, postedJobId: this.postedJobId() } : {}),
    };
  }
}
