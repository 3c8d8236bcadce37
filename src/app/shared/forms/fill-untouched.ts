import type { FormGroup } from '@angular/forms';

/** For a record that comes late, or once more: what the person has typed since the page opened stays. */
export function fillUntouched<Form extends FormGroup>(form: Form, values: Partial<Form['value']>): void {
  const untouched = Object.entries(values).filter(([name]) => !form.get(name)?.dirty);
  form.patchValue(Object.fromEntries(untouched));
}
