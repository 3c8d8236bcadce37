/** The kinds of support that a job can ask for, in the order in which they are offered. */
export const supportActivities = [
  {
    code: 'basic_social',
    name: 'Daily living, social and community activities',
    picture: 'careType_dailyLiving.svg',
    fill: 'purple-50',
    isQualified: false,
  },
  {
    code: 'basic_personal',
    name: 'Personal care',
    picture: 'careType_personalCare.svg',
    fill: 'blue-50',
    isQualified: true,
  },
  { code: 'basic_nurse', name: 'Nursing', picture: 'careType_nursing.svg', fill: 'red-50', isQualified: true },
  { code: 'basic_allied', name: 'Allied health', picture: 'careType_allied.svg', fill: 'green-50', isQualified: true },
];
