import { AppConfig } from '../config/app-config';
import { notice } from '../overlays/plain-alerts';
import { fillInFields } from '../overlays/texts';

export const invalidJob = notice('Invalid Job', fillInFields);

export const jobNotPosted = `There's been an error processing your job post. Please try again later. If the problem persists, please contact ${AppConfig.brand.name} for support.`;
