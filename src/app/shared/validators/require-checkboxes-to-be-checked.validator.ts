import type { AbstractControl, ValidatorFn } from '@angular/forms';

/** For a group of checkboxes. Its other controls, such as a comment, never count. */
export function requireCheckboxesToBeChecked(min = 1): ValidatorFn {
  return group => {
    const controls: AbstractControl[] = 'controls' in group ? Object.values(group.controls as object) : [];
    return controls.filter(({ value }) => value === true).length < min ? { requireCheckboxesToBeChecked: true } : null;
  };
}
