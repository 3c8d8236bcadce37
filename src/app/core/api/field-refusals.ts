import type { AbstractControl } from '@angular/forms';
import { graphQlErrorsOf } from './graphql-errors';
import { restErrorsOf } from './rest-errors';

/** The error of a control whose value the back end refused. It goes when the value changes. */
const key = 'server';

export const refusalOf = (control: AbstractControl) => control.getError(key) as string | undefined;

/** Shows what the back end has against a field's value. */
export function refuse(control: AbstractControl, message: string): void {
  control.setErrors({ ...control.errors, [key]: message });
  control.markAsTouched();
}

/**
 * Gives each field that the back end named its message. `paths` lead from the back end's names to the form's, where they
 * differ. False when something was refused that no field can show.
 */
export function showFieldRefusals(
  failure: unknown,
  form: AbstractControl,
  paths: Record<string, string> = {},
): boolean {
  const refusals = fieldRefusals(failure).map(([name, message]) => ({
    control: form.get(paths[name] ?? name),
    message,
  }));
  for (const { control, message } of refusals) if (control) refuse(control, message);
  return refusals.length > 0 && refusals.every(({ control }) => control);
}

function fieldRefusals(failure: unknown): [name: string, message: string][] {
  const maps = graphQlErrorsOf(failure).map(({ extensions }) => extensions?.validation);
  const fromGraphQl = maps.flatMap(map => (map && typeof map === 'object' ? Object.entries(map) : []));
  const fromRest = restErrorsOf(failure).map(({ title = '', detail }) => [title, detail] as const);
  return [...fromGraphQl, ...fromRest].map(([name, words]) => [name, [words ?? ''].flat().join(' ')]);
}
