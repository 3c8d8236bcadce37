import { type AbstractControl, type ValidatorFn, Validators } from '@angular/forms';
import { daysFromToday, onDevice } from '@core/dates';

// What the forms ask about the hours and the start of a job.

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
