/** What stands at the foot of a session's page. */
export const ScheduleDetailButtonActions = {
  AcceptDeclineReschedule: 'accept_decline_reschedule',
  AddSupportHours: 'add_support_hours',
  Delete: 'delete',
} as const;
export type ScheduleDetailButtonAction = (typeof ScheduleDetailButtonActions)[keyof typeof ScheduleDetailButtonActions];

/** What a client is offered in place of a session that won't take place. */
export const SessionReplacementJobBannerTypeEnum = {
  VIEW: 'view',
  CREATE_LMJ: 'create_lmj',
  CREATE_REGULAR_JOB: 'create_regular_job',
} as const;
export type SessionReplacementJobBannerType =
  (typeof SessionReplacementJobBannerTypeEnum)[keyof typeof SessionReplacementJobBannerTypeEnum];

/** Who can't make it. */
export const SessionCancelledByEnum = {
  CLIENT_SELF: 'client_self',
  CLIENT_ON_BEHALF_OF_CARER: 'client_on_behalf_of_carer',
  CLIENT_OTHER: 'client_other',
  CARER_SELF: 'carer_self',
  CARER_ON_BEHALF_OF_CLIENT: 'carer_on_behalf_of_client',
  CARER_OTHER: 'carer_other',
} as const;

/** The ways into a Last Minute job for a session, which the query key `derivedUniqueId` names. */
export const CREATE_LMJ_PATH = {
  HowItWorks: '/flex/jobs/create/info',
  PostForm: '/flex/jobs/create/form',
} as const;
