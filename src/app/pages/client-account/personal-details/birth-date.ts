import type { AbstractControl, ValidationErrors } from '@angular/forms';
import { asWritten, dateText, type DateValue, onDevice, yearsSince } from '@core/dates';

/** Whole years, when there is a date. */
export function ageOf(birthDate: DateValue): number | undefined {
  const day = onDevice(birthDate);
  return day.isValid ? yearsSince(day) : undefined;
}

/** Who manages an account is an adult. No date is the required validator's business. */
export function checkAge({ value }: AbstractControl): ValidationErrors | null {
  return (ageOf(value as DateValue) ?? 18) < 18 ? { errorState: true } : null;
}

/** The day that the back end names, whatever its time and offset. */
export const storedDay = (text?: string | null) => (text ? dateText(asWritten(text), 'isoDate') : '');
