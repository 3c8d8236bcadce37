import { inject } from '@angular/core';
import { GraphQlErrorCode, graphQlErrorsOf } from '@core/api';
import { jobNotPosted } from '@domains/jobs/job-notices';
import { markup } from '@core/overlays/markup';
import { OverlaysService } from '@core/overlays/overlays.service';

/** Tells a client why their job was not taken: what is wrong with which of its texts, or that something is. */
export function injectTellRefusal() {
  const overlays = inject(OverlaysService);

  /** The person receives the support: their first name, or "me". */
  return async (failure: unknown, person: string): Promise<void> => {
    const { code, validation } = graphQlErrorsOf(failure)[0]?.extensions ?? {};
    if (code !== GraphQlErrorCode.VALIDATION_ERROR) return overlays.tellFailure(failure, jobNotPosted);
    const labels: Record<string, string> = {
      title: 'Title',
      job_description: 'Supporting with',
      carer_description: 'I’m looking for',
      consumer_description: `About ${person}`,
      timing_description: 'Anything else',
    };
    const lines = Object.entries(validation ?? {}).map(([field, messages]) =>
      `${labels[field] ?? ''} ${[messages].flat().join(',').toLowerCase()}`.trim(),
    );
    if (!lines.length) return overlays.tellFailure(failure, jobNotPosted);
    const items = lines.reduce((list, line) => markup`${list}<li>${line}</li>`, markup``);
    await overlays.tellFailure(failure, {
      header: 'Something went wrong with one of the fields',
      message: markup`<ul>${items}</ul>`,
    });
  };
}
