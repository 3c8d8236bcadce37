import { booleanAttribute, Component, computed, ElementRef, input, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { MINIMUM_AGREEMENT_RATE } from '@domains/agreements/agreement-record';
import type { Dollars } from '@core/util/money';
import { IonInput } from '@ionic/angular/ion-input';
import { InputComponent } from '@shared/input/input.component';
import { concat, of, Subject, switchMap, timer } from 'rxjs';
import type { RatePrice } from './rate-price';

/** While somebody types 54, the 5 is no mistake. */
const typingMs = 500;

/** What a rate is, and what the worker gets of it. */
@Component({
  selector: 'app-rate-amount',
  imports: [InputComponent, IonInput, ReactiveFormsModule],
  templateUrl: './rate-amount.component.html',
  styleUrl: './rate-amount.component.scss',
})
export class RateAmountComponent {
  readonly amount = input.required<FormControl<Dollars | string | null>>();
  readonly isFlat = input(false);
  readonly minimumHourlyRate = input(MINIMUM_AGREEMENT_RATE);
  readonly price = input.required<RatePrice>();
  /** Only an empty amount waits with its error until the person has been there. */
  readonly isStrict = input(false, { transform: booleanAttribute });
  /** Its net rate waits until the person has been at the amount. */
  readonly isNewRate = input(false);

  private readonly field = viewChild.required(IonInput, { read: ElementRef<HTMLIonInputElement> });
  protected readonly keys = new Subject<boolean>();
  private readonly isTyping = toSignal(
    this.keys.pipe(switchMap(isKey => (isKey ? concat(of(true), timer(typingMs)) : of(false)))),
  );

  /** The first fault of the amount; nothing while all is well, or may still get well. */
  protected readonly warning = computed(() => {
    const amount = this.amount();
    const isShown = amount.showError() || (this.isStrict() && !amount.hasError('required'));
    const { errors } = amount;
    if (!errors || !isShown || this.isTyping() === true) return '';
    if (errors['required']) return 'Enter an amount for this rate.';
    if (errors['pattern']) return 'Provide a numeric value';
    if (errors['max']) return 'Amount must be less than $10,000.';
    return this.isFlat()
      ? 'Please enter a value greater than 0'
      : `Offer a minimum rate of $${this.minimumHourlyRate()} for active support under our terms of use.`;
  });
  protected readonly netRate = computed(() => {
    const { answer, state } = this.price();
    const isKnown = !this.warning() && state() !== 'failed' && (!this.isNewRate() || this.amount().touched);
    return isKnown ? inFull(answer()?.rateWithFee) : undefined;
  });

  focus(): void {
    void this.field().nativeElement.setFocus();
  }
}

/** 475.2 is read as a mistake. */
const inFull = (amount?: Dollars) => (Number.isInteger(amount) ? amount : amount?.toFixed(2));
