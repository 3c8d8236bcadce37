/** How clients read the codes by which a job is found. */
export const BASIC_SERVICE_NAMES: Readonly<Record<string, string>> = {
  basic_allied: 'Allied health',
  basic_nurse: 'Nursing',
  basic_admin_maint: 'Personal admin and home maintenance',
  basic_housework: 'Light housework',
  basic_gardening: 'Light gardening',
  basic_meal: 'Meal delivery, preparation and shopping',
  basic_transport: 'Provide transport',
  basic_community: 'Community participation, sports and activities',
  basic_companionship: 'Companionship and social support',
  basic_palliative_personal: 'Palliative care',
  basic_assess_planning: 'Care assessment, planning and coordination',
  basic_light_mass_exercise: 'Light massage and exercise assistance',
  basic_assist_med: 'Assistance with medication',
  basic_assist_eat: 'Assistance with eating',
  basic_manual_handling: 'Manual transfer and mobility',
  basic_showering: 'Showering, toileting and dressing',
  basic_not_sure_personal: 'Personal care',
  basic_not_sure_daily: 'Daily living, social and community activities',
};

/** Empty for a code that has no name. */
export const serviceName = (code: string) => BASIC_SERVICE_NAMES[code] ?? '';
