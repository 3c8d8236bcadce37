export interface Option {
  /** What forms and requests carry. */
  id: string;
  /** What people read. */
  name: string;
}

const weekdays = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];
const partsOfTheDay = ['Morning', 'Afternoon', 'Evening'];

// Each call makes its list anew: a screen may change its own.

export const getGenderOptions = (): Option[] => [
  { id: 'male', name: 'Male' },
  { id: 'female', name: 'Female' },
  { id: '', name: 'No preference' },
];

export const getFrequencyOptions = (): Option[] => [
  { id: 'ongoing', name: 'Ongoing, after trial period' },
  { id: 'once_off', name: 'Once off' },
];

export const getSchedulingOptions = (): Option[] => [
  { id: 'flexible', name: 'I’m flexible' },
  { id: 'specific', name: 'I have preferred days and times' },
];

export const getParticipantAgeOptions = (): Option[] => [
  { id: 'baby', name: '<5' },
  { id: 'grade_schooler', name: '5-12' },
  { id: 'teen', name: '13-18' },
  { id: 'young_adult', name: '19-25' },
  { id: 'middle_aged_adult', name: '26-45' },
  { id: 'old_adult', name: '46-65' },
  { id: 'aged', name: '65+' },
];

export const getWeeklyHourOptions = (): Option[] => [
  { id: 'low', name: 'Less than 5' },
  { id: 'med', name: '5 to 10' },
  { id: 'high', name: '10 to 20' },
  { id: 'full_time', name: 'More than 20' },
];

/** Turns the full name of a state or territory into its abbreviation, and back. */
export function getStateNameMap(): Record<string, string> {
  const states = [
    ['Australian Capital Territory', 'ACT'],
    ['New South Wales', 'NSW'],
    ['Northern Territory', 'NT'],
    ['Queensland', 'QLD'],
    ['South Australia', 'SA'],
    ['Tasmania', 'TAS'],
    ['Victoria', 'VIC'],
    ['Western Australia', 'WA'],
  ];
  return Object.fromEntries([...states, ...states.map(([name, short]) => [short, name])]);
}

export const getWeekdayOptions = (): Option[] => weekdays.map(day => ({ id: day, name: day }));

export const getJobSearchOrderOptions = (): Option[] => [
  { id: 'age', name: 'Most recent' },
  { id: 'distance', name: 'Closest' },
];

/** The preferred days and times of a private job; a value is such as "required_monday_morning". */
export const getSpecificScheduleOptions = (): { name: string; value: { name: string; value: string }[] }[] =>
  weekdays.map(day => ({
    name: day,
    value: partsOfTheDay.map(part => ({ name: part, value: `required_${day}_${part}`.toLowerCase() })),
  }));
