import type { Step } from '@shared/step-frame/step-list';
import type { JobType, PostJobObject } from './post-job-object';

export interface PostJobStep extends Step {
  /** The group to which it belongs, as drafts name it. */
  group: string;
}

const step = (group: string, key: string, title: string, address: string, isShown = true): PostJobStep => ({
  group,
  key,
  title,
  address,
  isShown,
  isDone: false,
});

const social = 'Daily living, social and community activities';

/** The steps of a new job. What is hidden here appears by the client's answers. */
export const postJobSteps = (jobType: JobType): PostJobStep[] => [
  step('whereAndWhat', 'supportActivities', 'Support activities', 'support-activities'),
  step('whereAndWhat', 'dailyLivingSocialAndCommunity', social, 'daily-living-social-community', false),
  step('whereAndWhat', 'personalCare', 'Personal care', 'personal-care', false),
  step('whereAndWhat', 'jobRecommendations', 'Job recommendations', 'job-split-recommendation', false),
  step(
    'whereAndWhat',
    'socialAndCommunitySupportDetails',
    'Social and community support details',
    'social-and-community-support-details',
    false,
  ),
  step('whereAndWhat', 'transportDetails', 'Transport details', 'transport-details', false),
  step('whereAndWhat', 'lightHouseworkDetails', 'Light housework details', 'light-housework-details', false),
  step('when', 'location', 'Location', 'location'),
  step('when', 'frequencyDatesAndTimes', 'Frequency, dates and times', 'frequency-dates-times'),
  step('details', 'supportDetails', 'Support details', 'support-details'),
  step('details', 'preferences', 'Preferences', 'preferences', jobType === 'public'),
  step('preview', 'reviewAndPost', 'Review and post', 'review-job'),
];

/** Of a posted job that is changed. */
export const editSteps = (): PostJobStep[] => [
  step('details', 'editDetails', 'Edit support details and preferences', 'edit-details-preferences'),
  step('preview', 'reviewAndPost', 'Review and save', 'review-job'),
];

/** The steps that a client sees who asked for one of these. */
export const servicesOfSteps: Record<string, string[]> = {
  dailyLivingSocialAndCommunity: ['basicSocial'],
  personalCare: ['basicPersonal'],
  transportDetails: ['basic_transport'],
  lightHouseworkDetails: ['basic_housework'],
  socialAndCommunitySupportDetails: ['basic_community', 'basic_companionship'],
};

/** The pages that ask more about some services, and what an answer looks like that nobody has given. */
export const unansweredDetails: Record<string, PostJobObject> = {
  socialAndCommunitySupportDetails: { supportKind: [], supportLocation: null },
  transportDetails: {
    transportKind: [],
    transportLocation: [],
    vehicleRequirement: null,
    vehicleRequirementDetails: null,
  },
  lightHouseworkDetails: { houseworkKind: [], houseworkEquipment: null },
};
