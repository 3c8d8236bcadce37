import { AppConfig } from '@core/config/app-config';
import { notice } from '@core/overlays/plain-alerts';
import { fillInFields } from '@core/overlays/texts';

export const invalidJob = notice('Invalid Job', fillInFields);

export const jobNotPosted = `There's been an error processing your job post. Please try again later. If the problem persists, please contact ${AppConfig.brand.name} for support.`;
