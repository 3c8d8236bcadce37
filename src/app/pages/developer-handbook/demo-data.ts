/** What the catalogue's examples show. Nothing of it comes from the back end, and nothing is saved. */

const photo = 'assets/img/zelvo/demo-profile-photo.svg';

const numbered = (count: number, name: (number: number) => string) =>
  Array.from({ length: count }, (_, index) => ({ id: `${index + 1}`, name: name(index + 1) }));

export const inputStateOptions = ['Default', 'Filled', 'Error', 'Info'].map(name => ({ value: name, name }));
export const checkboxGroupOptions = numbered(7, number => `Option ${number}`);
export const squareCheckboxGroupOptions = checkboxGroupOptions.map(option => ({
  ...option,
  icon: option.id === '5' ? '' : 'apps-outline',
}));
export const radioGroupOptions = numbered(4, number => `option ${number}`);
export const shortRadioGroupOptions = numbered(4, number => `${number}`);

export const tileGroupData = {
  name: 'What is your availability today?',
  value: [
    { name: 'Morning', value: 'required_morning' },
    { name: 'Afternoon', value: 'required_afternoon' },
    { name: 'Evening', value: 'required_evening' },
  ],
};

export const zelvoHeading = ['h1', 'h2', 'h2-profile', 'h3', 'h4', 'h5'];
export const avatarSizes = [24, 32, 48, 64, 80, 127, 164, 224];

export const acceptedStatuses = [
  'requested',
  'initiated',
  'offer_declined',
  'accepted',
  'agreement_amended',
  'terminated',
];

const tones = (hue: string, ...steps: number[]) => steps.map(step => `${hue}-${step}`);

export const colorCategories: Record<string, Record<string, string[]>> = {
  'Primary colours': { '': ['purple-500', 'orange-500'] },
  'Secondary colours': { '': ['lilac-50', 'blue-50', 'cream-50'] },
  Neutrals: { '': [...tones('grey', 500, 400, 300, 200, 100, 50), 'white-0'] },
  Semantics: { '': ['red-500', 'green-500'] },
  Tones: {
    orange: tones('orange', 400, 300, 200, 100, 50, 25),
    purple: tones('purple', 400, 300, 200, 100, 50, 25),
    lilac: tones('lilac', 500, 400, 300, 200, 100, 25),
    blue: tones('blue', 500, 400, 300, 200, 100, 25),
    cream: tones('cream', 500, 400, 300, 200, 100, 25),
    green: tones('green', 400, 300, 200, 100, 50, 25),
    red: tones('red', 400, 300, 200, 100, 50, 25),
  },
};

export const howItWorksItems = [
  { icon: 'zv-clipboard-line', label: 'Post a job starting in the next 4-48 hours' },
  { icon: 'zv-bell-line', label: 'Nearby Last Minute workers are notified in real-time' },
  {
    icon: 'zv-people-line',
    label: 'You will receive offers from up to 5 workers who are available and interested',
  },
  {
    icon: 'zv-checkmark-circle-2-line',
    label: 'Accept a worker’s offer at least 2 hours before the job start time',
  },
];

export const cleanSlateContent = [1, 2, 3, 4].map(number => ({ name: `Demo person ${number}` }));
export const participants = ['Mara Kent', 'Tom Ashby', 'Ana', 'Okafor'].map(nickname => ({ nickname }));

export const carouselDemoOptions = {
  a11y: {
    enabled: true,
    slideLabelMessage: 'Carousel slide {{index}} of {{slidesLength}}',
    containerMessage: 'Sample carousel. Swipe left and right to navigate',
  },
};

export const avatarObject = { name: 'First Name', avatar: photo };
export const avatarObjectWithInitials = { name: 'First Name', avatar: '' };
export const avatarObjectDefaultAvatar = { name: 'a zelvo member' };
export const avatarGqlObject = { name: 'First Name', avatar: { small: photo } };

export const jobMatches = [
  { id: '1', fullName: 'Ana Torres', avatar: photo },
  { id: '2', fullName: 'Mara Ashby', avatar: photo },
];

const supportWorker = { combined_feedback: 5, admin_badges: null, distance: '1km away' };

export const supportWorkers = [
  {
    ...supportWorker,
    id: 1,
    user_id: 392229,
    about: '',
    normalized_type:
      'Nursing Services / Personal Carer / Social Support & Domestic Assistant / Allied Health Professional',
    permalink: 'demo-worker-1',
    avatar: 'assets/default_avatars/large.png',
    shortlisted: false,
    name: 'Tom B.',
  },
  {
    ...supportWorker,
    id: 2,
    user_id: 12933,
    about: 'I have worked in disability support for eight years and enjoy getting people out and',
    normalized_type:
      'Registered Nurse / Personal Carer / Social Support & Domestic Assistant / Allied Health Professional (Occupational Therapist / Psychologist / Physiotherapist / Speech Pathologist)',
    permalink: 'demo-worker-2',
    avatar: photo,
    shortlisted: true,
    name: 'Ana T.',
  },
];

const chips = (labels: string[], timing: { hours: string } | { days: string }) => ({
  badges: { summary: labels, details: labels, ...timing },
  workerFields: { allowActions: { reply: false } },
});
const lastMinute = { jobKind: { isFlex: true } };

export const jobs = [
  {
    ...chips(['Open'], { hours: 'Once-off' }),
    status: { clientStatusDescription: 'Open', workerStatus: 'open' },
  },
  {
    ...chips(['Filled'], { hours: 'Flexible' }),
    status: { clientStatusDescription: 'Filled', workerStatus: 'replied' },
  },
  {
    ...chips(['Expired'], { hours: 'Once-off' }),
    ...lastMinute,
    status: { clientStatusDescription: 'Expired' },
  },
  {
    ...chips(['Filled', 'accepted'], { hours: 'Once-off' }),
    ...lastMinute,
    status: { clientStatusDescription: 'Filled', workerStatus: 'accepted' },
  },
  {
    ...chips(['Expired', 'Replied'], { days: 'Flexible' }),
    status: { clientStatusDescription: 'Expired', workerStatus: 'replied' },
  },
  {
    ...chips(['Cancelled', 'Replied'], { days: 'Flexible' }),
    status: { clientStatusDescription: 'Cancelled', workerStatus: 'replied' },
  },
];

const categories = [
  'Companionship & social support',
  'Community participation, sports & activities',
  'Provide transport',
  'Meal delivery, preparation & shopping',
  'Light housework',
  'Showering, toileting & dressing',
  'Manual transfer & mobility',
  'Assist with medication',
  'Nursing services',
  'Allied health services',
].map(name => ({ name }));

const postedJob = (kind: 'public' | 'private', createdAt: string, age: number) => ({
  approved: null,
  frequency: 'ongoing',
  clientFields: { repliedCount: 0 },
  status: { clientStatusDescription: 'Open', clientStatus: 'open' },
  timestamps: { createdAt, startTime: null, endTime: null },
  jobKind: { kind },
  participant: { firstName: 'Mara', age },
  location: { address: 'Marrickville NSW 2204' },
});

export const regularJobList = [
  {
    ...postedJob('public', '2022-04-15T18:33:21+10:00', 54),
    id: '10138',
    title: 'test test test test test test',
    hoursDescription: 'More than 20 hours per week',
    serviceCategories: [categories[1]!, categories[2]!, categories[9]!],
    days: { summary: 'Mondays, Tuesdays, Wednesdays and Thursdays' },
  },
  {
    ...postedJob('public', '2022-04-15T18:15:01+10:00', 19),
    id: '10137',
    title: 'TES TEST TEST 44',
    hoursDescription: 'Less than 5 hours per week',
    serviceCategories: categories,
    days: { summary: 'Mondays' },
  },
];

export const privateJobList = [
  {
    ...postedJob('private', '2022-04-14T13:36:39+10:00', 19),
    id: '10132',
    title: 'Companionship and social support,  Community participation and other services for an adult',
    hoursDescription: '10 to 20 hours per week',
    serviceCategories: categories.slice(0, 2),
    days: { summary: '' },
  },
  {
    ...postedJob('private', '2022-04-14T13:31:31+10:00', 19),
    id: '10130',
    title: 'Provide transport,  Companionship and social support and other services for an adult',
    hoursDescription: '10 to 20 hours per week',
    serviceCategories: categories.slice(0, 3),
    days: { summary: '' },
  },
];

export const regularJob = {
  id: '10137',
  title: 'TES TEST TEST 44',
  frequency: 'ongoing',
  hoursDescription: 'Less than 5 hours per week',
  status: { clientStatusDescription: 'Open', clientStatus: 'open', workerStatus: 'open' },
  timestamps: regularJobList[1]!.timestamps,
  days: { summary: 'Mondays' },
  badges: { days: null, details: ['Open'], hours: null, summary: ['Open', 'Open'] },
  workerFields: { allowActions: { archive: false, decline: true, reply: true, report: true } },
  jobKind: { kind: 'public', isFlex: false },
  participant: regularJobList[1]!.participant,
  location: regularJobList[1]!.location,
};
