import { AppConfig } from '@core/config/app-config';
import { isLost } from '@core/api';
import { notice } from '@core/overlays/plain-alerts';
import { fillInFields } from '@core/overlays/texts';

export const invalidJob = notice('Invalid Job', fillInFields);

export const jobNotPosted = `There's been an error processing your job post. Please try again later. If the problem persists, please contact ${AppConfig.brand.name} for support.`;

/** Nobody can look whether a job has arrived: another one may bear its title. */
export const notPosted = (failure: unknown): string =>
  isLost(failure)
    ? `${jobNotPosted} It may have been posted. Look under your jobs before you try again.`
    : jobNotPosted;
