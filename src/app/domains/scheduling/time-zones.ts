/** The clocks by which people plan their sessions. */
export const TIMEZONE_LIST = [
  { label: 'Sydney, Melbourne, Canberra, Hobart time', timezone: 'Australia/Sydney' },
  { label: 'Brisbane time', timezone: 'Australia/Brisbane' },
  { label: 'Perth time', timezone: 'Australia/Perth' },
  { label: 'Adelaide time', timezone: 'Australia/Adelaide' },
  { label: 'Darwin time', timezone: 'Australia/Darwin' },
];
