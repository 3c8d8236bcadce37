import { HttpErrorResponse } from '@angular/common/http';

/** What a REST address answers when it refuses something. */
export interface RestErrors {
  /** One of `GraphQlErrorCode`. */
  error_code?: string;
  errors?: { title?: string; detail?: string[] }[];
}

/** The back end's words about a refusal, if it sent any. */
export const reasonOf = (body: unknown): string | undefined =>
  (body as RestErrors | null | undefined)?.errors?.[0]?.detail?.[0];

/** What the back end says about a refused REST request, or about a body that holds its refusal. */
export function restErrorsOf(failure: unknown): NonNullable<RestErrors['errors']> {
  const body = failure instanceof HttpErrorResponse ? (failure.error as unknown) : failure;
  const errors = (body as RestErrors | null | undefined)?.errors;
  return Array.isArray(errors) ? errors : [];
}
