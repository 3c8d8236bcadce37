import { FormControl, Validators } from '@angular/forms';
import { markup } from '@core/overlays/markup';
import { notice } from '@core/overlays/plain-alerts';

/** The share of each payment, in percent. */
export const contributionRateControl = (rate: number) =>
  new FormControl<number | null>(rate, [
    Validators.required,
    Validators.min(1),
    Validators.max(50),
    Validators.pattern(/^\d+(\.\d{0,2})?$/),
  ]);

/** Lists all rules, whichever was broken. */
export const contributionError = (title: string, mustAcceptTerms = false) =>
  notice(
    'Error',
    markup`<p>${title}</p>
      <ul>
        <li>Must not be left blank</li>
        <li>Must be between 1 and 50</li>
        <li>Must not exceed 2 decimal places</li>${mustAcceptTerms ? markup`<li>Must accept terms and conditions</li>` : ''}
      </ul>`,
  );
