/*
 * Builds a group out of each row of values. Only true itself counts, so 'true' and 1 do not, and
 * one checked box where two are needed gives 1 < 2 and the error.
 */
import { FormControl, FormGroup } from '@angular/forms';
import { expect, it } from 'vitest';
import { requireCheckboxesToBeChecked } from './require-checkboxes-to-be-checked.validator';

it.each([
  [[false, false, null], 1, false],
  [['true', 1, 'a comment'], 1, false],
  [[false, true, null], 1, true],
  [[true, false, false], 2, false],
  [[true, true, false], 2, true],
])('%j with at least %i checked is valid: %s', (values, min, isValid) => {
  const controls = Object.fromEntries(values.map((value, index) => [index, new FormControl<unknown>(value)]));
  const { errors } = new FormGroup(controls, requireCheckboxesToBeChecked(min));
  expect(errors).toEqual(isValid ? null : { requireCheckboxesToBeChecked: true });
});
