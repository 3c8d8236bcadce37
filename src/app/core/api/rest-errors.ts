/** What a REST address answers when it refuses something. */
export interface RestErrors {
  /** One of `GraphQlErrorCode`. */
  error_code?: string;
  errors?: { title?: string; detail?: string[] }[];
}

/** The back end's words about a refusal, if it sent any. */
export const reasonOf = (body: unknown): string | undefined =>
  (body as RestErrors | null | undefined)?.errors?.[0]?.detail?.[0];
