/** What people do with a session. The value is also the verb of a failure: "Can't cancel the planned session." */
export const SessionActions = {
  Delete: 'delete',
  Cancel: 'cancel',
  Decline: 'decline',
  Accept: 'accept',
  Close: 'close',
  Edit: 'edit',
  Add: 'add',
  Reschedule: 'reschedule',
  Accept_reschedule: 'accept_reschedule',
  Decline_reschedule: 'decline_reschedule',
} as const;
export type SessionAction = (typeof SessionActions)[keyof typeof SessionActions];

export const SessionAnalyticsEvents = {
  PLANNED: 'Session Planned',
  CANCELLED: 'Session Cancelled',
  AMENDED: 'Session Amended',
} as const;
export type SessionAnalyticsEvent = (typeof SessionAnalyticsEvents)[keyof typeof SessionAnalyticsEvents];
