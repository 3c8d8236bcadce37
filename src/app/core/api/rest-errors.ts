import { HttpErrorResponse } from '@angular/common/http';

/** What a REST address answers when it refuses something. */
export interface RestErrors {
  /** One of `GraphQlErrorCode`. */
  error_code?: string;
  errors?: { title?: string; detail?: string[] }[];
}

const refusalIn = (failure: unknown) =>
  (failure instanceof HttpErrorResponse ? failure.error : failure) as RestErrors | null | undefined;

/** What the back end says about a refused REST request, or about a body that holds its refusal. */
export function restErrorsOf(failure: unknown): NonNullable<RestErrors['errors']> {
  const errors = refusalIn(failure)?.errors;
  return Array.isArray(errors) ? errors : [];
}

export const codeOf = (failure: unknown) => refusalIn(failure)?.error_code;
