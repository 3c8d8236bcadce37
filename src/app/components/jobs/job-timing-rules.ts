import { type AbstractControl, type ValidatorFn, Validators } from '@angular/forms';
import { daysFromToday, onDevice } from '@core/dates';
import { checkWeek, type WeekForm } from '@shared/week-times/week-times';

// What the forms ask about the hours and the start of a job.

export const frequencies = [
  { id: 'ongoing', name: 'Ongoing, after a trial period' },
  { id: 'once_off', name: 'One-off' },
];
export const schedulings = [
  { id: 'flexible', name: "I'm flexible" },
  { id: 'specific', name: 'I have preferred days and times' },
];

const answerTo = ({ parent }: AbstractControl, question: string) => parent?.get(question)?.value as unknown;

/** Rules that hold while another question has this answer. */
const when =
  (question: string, answer: string, ...rules: ValidatorFn[]): ValidatorFn =>
  control =>
    answerTo(control, question) === answer ? Validators.compose(rules)!(control) : null;

const halfHours: ValidatorFn = ({ value }) => (value && !Number.isInteger(2 * value) ? { halfHours: true } : null);
const whole: ValidatorFn = ({ value }) => (value && !Number.isInteger(value) ? { whole: true } : null);
const notPast: ValidatorFn = ({ value }) =>
  value && daysFromToday(onDevice(value)) < 0 ? { hourDifference: true } : null;

export const estimatedHours = [Validators.required, Validators.min(0.5), halfHours];
export const sessionsPerWeek = when('frequency', 'ongoing', Validators.required, Validators.min(1), whole);
export const requiredWhileOngoing = when('frequency', 'ongoing', Validators.required);
/** The question is the one of when the support starts. */
export const startDate = (question: string) => when(question, 'specificDate', Validators.required, notPast);

/** Whoever prefers some days names them, with times that don't touch. */
export function checkPreferredDays(week: WeekForm): void {
  if (Object.values(week.value).some(day => day?.weekDaySelected)) checkWeek(week);
  else week.setErrors({ required: true });
}
