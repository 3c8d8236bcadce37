/** The kinds of support that a guided search asks about, in the order of its page. */
export const careTypes = [
  {
    key: 'Social',
    title: 'Daily living, social and community activities',
    description: 'Social support, housework, transport, meal prep and more.',
    picture: 'careType_dailyLiving.svg',
    fill: 'purple-50',
    category: 'soc_and_dom_list',
    words: 'daily living, social and community',
  },
  {
    key: 'Personal',
    title: 'Personal care',
    description: 'Showering, hoist and transfer, assistance with medication and more.',
    picture: 'careType_personalCare.svg',
    fill: 'blue-50',
    category: 'ps_list',
    words: 'personal care',
  },
  {
    key: 'Nurse',
    title: 'Nursing',
    description: 'Wound care, catheter care and more.',
    picture: 'careType_nursing.svg',
    fill: 'red-50',
    category: 'nursing_list',
    words: 'nursing',
  },
  {
    key: 'Allied',
    title: 'Allied health',
    description: 'Occupational therapy, physiotherapy and more.',
    picture: 'careType_allied.svg',
    fill: 'green-50',
    category: 'allied_list',
    words: 'allied health',
  },
];

/** Those with a page of their own to choose services, in the order of these pages. */
export const withServices = (keys: string[]) => keys.filter(key => key !== 'Nurse').sort();
