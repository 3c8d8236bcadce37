/** Events that several features send. */
export enum EventTrackingEnum {
  SP_NDIS_PRICE_LIMIT_ALERT_MAX_AGREED_RATE_EXPLAINER_ACCORDION_OPENED = 'sp_ndis_price_limit_alert_max_agreed_rate_explainer_accordion_opened',
  SP_RATE_DETAILS_UPDATED = 'sp_rate_details_updated',
  JOBPOST_STARTED = 'Jobpost Started',
  JOBPOST_COMPLETED = 'Jobpost Completed',
  JOBS_SEARCHED = 'Jobs Searched',
  SPS_SEARCHED = 'SPs Searched',
  SP_TIMESHEET_SUBMITTED = 'Support Session Submitted',
  JOB_VIEWED = 'Job Viewed',
}
