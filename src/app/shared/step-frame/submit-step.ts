import { inject } from '@angular/core';
import { reasonIn } from '@core/api';
import { OverlaysService } from '@core/overlays/overlays.service';
import { actionFailed } from '@core/overlays/texts';
import { SingleFlight } from '@core/util/single-flight';
import { injectShowFirstError } from '../forms/show-first-error';

export interface StepSubmission {
  /** Whether the page's record and option lists have been loaded. A press that comes before waits for them. */
  ready?: () => boolean | Promise<boolean>;
  /** What has to be asked before the answers can be checked. Runs behind the indicator; its failure ends the press. */
  prepare?: () => Promise<unknown>;
  /** Shows the person what is missing, and says whether the step is complete. */
  check?: () => boolean;
  /** Tells it in words, too. */
  incomplete?: () => unknown;
  /** Runs behind the indicator. False keeps the page, as a failure does. */
  save?: () => Promise<unknown>;
  then: () => unknown;
  /** In place of the common alert, which tells the person that saving failed. */
  refused?: (failure: unknown) => unknown;
}

/**
 * What Next does on the page of a wizard, made once a page as a field: `private readonly submitStep = injectSubmitStep()`.
 * One press counts at a time, and nothing is saved before the page has loaded.
 */
export function injectSubmitStep() {
  const overlays = inject(OverlaysService);
  const showFirstError = injectShowFirstError();
  const flight = new SingleFlight();

  return ({
    ready,
    prepare,
    check,
    incomplete,
    save,
    then,
    refused = failure => overlays.tellFailure(failure, reasonIn(failure) ?? actionFailed),
  }: StepSubmission): Promise<void> =>
    flight.run(async () => {
      const isReady = ready?.() ?? true;
      if (!(isReady === true || (await overlays.busy('Loading...', async () => isReady)))) return;
      if (prepare) {
        try {
          await overlays.busy('Loading...', prepare);
        } catch (failure) {
          await refused(failure);
          return;
        }
      }
      if (check?.() === false) {
        showFirstError();
        await incomplete?.();
        return;
      }
      if (save) {
        try {
          if ((await overlays.busy('Loading...', save)) === false) return void showFirstError();
        } catch (failure) {
          await refused(failure);
          return;
        }
      }
      await then();
    });
}
