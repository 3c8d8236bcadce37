/*
 * Defines the fixed catalogue of support services from which jobs take their codes. Each entry is
 * built by kind, which joins a category for grouping with the type of worker the service needs.
 * Jobs store only codes, and servicesOf turns those back into full entries.
 */
import type { WorkerRecord } from '../accounts/users.ts';

/**
 * The category groups services for display, while needs names a worker type. They are separate
 * because the 'qualified' category covers two types, 'Nurse' and 'Allied'.
 */
export interface ServiceKind {
  code: string;
  title: string;
  details: string;
  category: 'daily_living' | 'personal_care' | 'qualified';
  /** The kind of worker who may do it. */
  needs: WorkerRecord['myType'][number];
}

/**
 * Adds the prefix to the code, so 'transport' becomes 'basic_transport'. Jobs and the question
 * pages use the prefixed form, so changing the prefix or a code here breaks those lookups.
 */
const kind = (
  category: ServiceKind['category'],
  needs: ServiceKind['needs'],
  code: string,
  title: string,
  details: string,
): ServiceKind => ({ code: `basic_${code}`, title, details, category, needs });

/** What a client can ask for. */
export const serviceKinds: ServiceKind[] = [
  kind('daily_living', 'Social', 'companionship', 'Companionship & social support', 'A chat, a game, a walk.'),
  kind('daily_living', 'Social', 'community', 'Community participation, sports & activities', 'Going out together.'),
  kind('daily_living', 'Social', 'transport', 'Provide transport', 'Driving to appointments and activities.'),
  kind('daily_living', 'Social', 'meal', 'Meal delivery, preparation & shopping', 'Shopping and cooking.'),
  kind('daily_living', 'Social', 'housework', 'Light housework', 'Tidying, laundry and dishes.'),
  kind('daily_living', 'Social', 'gardening', 'Light gardening', 'Watering, weeding and pruning.'),
  kind(
    'daily_living',
    'Social',
    'admin_maint',
    'Personal admin & home maintenance',
    'Letters, forms and small repairs.',
  ),
  kind('daily_living', 'Social', 'not_sure_daily', 'I’m not sure yet', 'You can talk about it with the worker.'),
  kind('personal_care', 'Personal', 'showering', 'Showering, toileting & dressing', 'Help with getting ready.'),
  kind('personal_care', 'Personal', 'manual_handling', 'Manual transfer & mobility', 'Help with moving safely.'),
  kind('personal_care', 'Personal', 'assist_med', 'Assist with medication', 'Reminders and help with taking it.'),
  kind('personal_care', 'Personal', 'assist_eat', 'Assistance with eating', 'Help at meals.'),
  kind('personal_care', 'Personal', 'light_mass_exercise', 'Light massage & exercise assistance', 'Gentle movement.'),
  kind(
    'personal_care',
    'Personal',
    'palliative_personal',
    'Palliative care',
    'Comfort and company at the end of life.',
  ),
  kind('personal_care', 'Personal', 'not_sure_personal', 'I’m not sure yet', 'You can talk about it with the worker.'),
  kind('qualified', 'Nurse', 'nurse', 'Nursing services', 'Care by a registered nurse.'),
  kind('qualified', 'Allied', 'allied', 'Allied health services', 'Therapy by a qualified professional.'),
];

/**
 * The result follows the catalogue, not the argument: ['basic_meal', 'basic_community'] gives
 * community first, then meal. Unknown codes are dropped without an error, and a repeated code
 * still gives one entry.
 */
export const servicesOf = (codes: string[]) => serviceKinds.filter(({ code }) => codes.includes(code));
