import { AppConfig } from '../config/app-config';
import { notice } from '../overlays/plain-alerts';

export const invalidJob = notice('Invalid Job', 'Please fill in highlighted fields');

export const jobNotPosted = `There's been an error processing your job post. Please try again later. If the problem persists, please contact ${AppConfig.brand.name} for support.`;
