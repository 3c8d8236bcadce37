/** The features that the back end switches on and off for each person. Keys without a name here are asked for as text. */
export const FeatureFlagKey = {
  ACTIVATION_RENAMING_GA4_SEGMENT_EVENTS: 'activation_renaming_ga4_segment_events',
  ACTIVATION_SP_EXPECTATION_MANAGEMENT: 'activation_sp_expectation_management',
  BLOCK_PHONE_NUMBER_SHARING_PRE_AGREEMENT: 'block_phone_number_sharing_pre_agreement',
  CF1_MANAGE_WORKERS_JOB_FILTERING_MOBLIE: 'cf1_manage_workers_job_filtering_mobile',
  ZELVO_SAVER_CONTRIBUTION_TAKING: 'zelvo-saver-contribution-taking',
  NETWORKERS_MANAGE_UPCOMING_HOLIDAY_SUPPORT: 'networkers_manage_upcoming_holiday_support',
  NETWORKERS_NOTIFICATION_REMINDERS_MANAGEMENT_FOR_PLANNED_SESSIONS:
    'networkers_notification_reminders_management_for_planned_sessions',
  NETWORKERS_POST_JOBS_FROM_MANAGE_SESSIONS_BASED_ON_CANCELLATION_DATE:
    'networkers_post_jobs_from_manage_sessions_based_on_cancellation_date',
  NETWORKERS_RESCHEDULE_DECLINE_REASON: 'networkers_reschedule_decline_reason',
  PAYMENTS_INCLUDE_ZELVO_FEE_IN_TRANSPORT_COST: 'payments_include_zelvo_fee_in_transport_cost',
  PAYMENTS_ROUNDING_COST_OF_DURATION_RATES: 'payments_rounding_cost_of_duration_rates',
  SP_FIRST_JOBS_REFERENCES_IN_PROFILE: 'sp_first_jobs_references_in_profile',
  TAX_AND_SUPER_SYNC_ADOPTION_BANNER_FEATURE_IN_SUPER_CALCULATOR:
    'zelvo_saver_adoption_driver_banner_within_super_calculator',
  TAX_AND_SUPER_SYNC_ADOPTION_BANNER_FEATURE_IN_TAX_CALCULATOR:
    'zelvo_saver_adoption_driver_banner_within_tax_calculator',
  THE_TOOLS_BLOCK_EMAIL_ADDRESS_SHARING_PRE_AGREEMENT: 'the_tools_block_email_address_sharing_pre_agreement',
  NETWORKERS_STREAMLINE_NEW_AGREEMENT_CREATION_ON_MOBILE: 'networkers_streamline_new_agreement_creation_on_mobile',
  THE_TOOLS_TASS_BETA_CHIP_VISIBLE: 'the_tools_tass_beta_chip_visible',
  PROCESS_TASS_CONTRIBUTIONS_VIA_10_DAY_PAYMENTS: 'process_tass_contributions_via_10_day_payments',
} as const;
