import { convertToParamMap } from '@angular/router';
import { setClock } from '@core/dates';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { draftContentOf, genderOption, restoreJob, restoreSteps } from './post-job-draft';
import { type PostJobObject, setRequestObj, tracked, trackingIn } from './post-job-object';
import { postJobSteps } from './post-job-steps';

const slot = (startTime: string, endTime: string) => ({
  startTime: `2027-01-05T${startTime}`,
  endTime: `2027-01-05T${endTime}`,
});
const job: PostJobObject = {
  supportActivities: { basic_social: true, basic_personal: true, basic_nurse: true, basic_allied: true },
  dailyLivingSocialCommunityServices: ['basic_transport'],
  personalCareServices: ['basic_showering'],
  location: { address: 'Newtown NSW 2042', postCodeGeoId: '7006' },
  frequency: 'ongoing',
  supportSessionsPerWeek: 0,
  supportStart: 'asap',
  jobSessions: {
    friday: { weekDaySelected: true, timeSlots: [slot('09:00', '11:00')] },
    tuesday: { weekDaySelected: false, timeSlots: [slot('09:00', '11:00')] },
    monday: { weekDaySelected: true, timeSlots: [slot('13:00', '15:30')] },
  },
  preferredWorker: { gender: 'Female' },
  participant: { id: '4101', firstName: 'Mara' },
};
const known = { dailyLiving: ['basic_community', 'basic_transport'], personalCare: ['basic_showering'] };

beforeEach(() => setClock('2027-01-05T09:00:00+11:00'));
afterEach(() => setClock());

it('sends services in the order of their kinds, sessions from Monday on, and no day that was switched off', () => {
  expect(setRequestObj(job, 'public')).toMatchObject({
    kind: 'public',
    participantId: '4101',
    searchFilter: {
      basicSearch: ['basic_allied', 'basic_nurse', 'basic_transport', 'basic_showering'],
      advanced: { gender: 'female' },
      suburb: { idx: '7006', txt: 'Newtown NSW 2042' },
    },
    supportSessionsPerWeek: null,
    startDate: null,
    jobSessions: [
      { id: '', weekDay: 'Monday', startTime: '13:00', endTime: '15:30' },
      { id: '', weekDay: 'Friday', startTime: '09:00', endTime: '11:00' },
    ],
  });
  const unticked = { ...job, supportActivities: { ...job.supportActivities, basic_social: false } };
  expect(setRequestObj(unticked, 'public').searchFilter?.basicSearch).toEqual([
    'basic_allied',
    'basic_nurse',
    'basic_showering',
  ]);
  expect(setRequestObj({}, 'private')).toMatchObject({
    searchFilter: { basicSearch: [], advanced: {} },
    jobSessions: null,
  });
});

it('takes from a link what led to the job, and nothing else of it', () => {
  const link = trackingIn(
    convertToParamMap({ title: 'Renamed', source: 'link', origin: 'link', scheduledEventDerivedUniqueId: 'e-8' }),
  );
  const kept = { title: 'Walks', source: 'home', scheduledEventDerivedUniqueId: 'e-7' };
  const merged = { title: 'Walks', source: 'home', origin: 'link', scheduledEventDerivedUniqueId: 'e-8' };
  expect(tracked(kept, link)).toEqual(merged);
  expect(tracked(kept, trackingIn(convertToParamMap({})))).toEqual({ ...kept, origin: null });
});

it('finds a job in its draft as it was written', () => {
  const content = JSON.parse(
    draftContentOf(
      job,
      'public',
      postJobSteps('public').find(({ key }) => key === 'location'),
    ),
  );
  expect(Object.keys(content.jobObj).slice(0, 2)).toEqual(['basicSocial', 'basicPersonal']);
  expect(content.navigationTracker).toEqual({ navigationValue: 'when', subNavigationValue: 'location' });
  const restored = restoreJob(content, 'public', known);
  expect(restored).toMatchObject({
    supportActivities: job.supportActivities,
    dailyLivingSocialCommunityServices: ['basic_transport'],
    personalCareServices: ['basic_showering'],
    supportStart: 'asap',
    preferredWorker: { gender: 'Female' },
    participant: { id: '4101' },
    jobSessions: { monday: job.jobSessions!['monday'], tuesday: { weekDaySelected: null, timeSlots: [] } },
  });
  expect(setRequestObj(restored, 'public')).toEqual(setRequestObj(job, 'public'));
});

it('opens a draft at its dates when the day on which support should start has passed', () => {
  const openStep = (startDate: string) => {
    const content = {
      jobObj: { startDate },
      navigationTracker: { navigationValue: '', subNavigationValue: 'preferences' },
    };
    return restoreSteps(content, 'public').find(({ isShown, isDone }) => isShown && !isDone)?.key;
  };
  expect([openStep('2027-01-04'), openStep('2027-01-05')]).toEqual(['frequencyDatesAndTimes', 'preferences']);
});

it.each([
  ['female', 'Female'],
  ['nopref', 'nopref'],
  ['Nopref', 'nopref'],
  [undefined, 'nopref'],
])('offers the stored gender %s as %s', (stored, option) => expect(genderOption(stored)).toBe(option));

const steps = (content: Parameters<typeof restoreSteps>[0], jobType: 'public' | 'private' = 'public') =>
  restoreSteps(content, jobType)
    .filter(({ isShown }) => isShown)
    .map(({ key, isDone }) => `${key}${isDone ? ' done' : ''}`);

it('shows the steps of the chosen services, done up to the first open one', () => {
  const jobObj = { basicSocial: true, searchFilter: { basicSearch: ['basic_transport'] } };
  const navigationTracker = { navigationValue: 'when', subNavigationValue: 'location' };
  expect(steps({ jobObj, navigationTracker }, 'private')).toEqual([
    'supportActivities done',
    'dailyLivingSocialAndCommunity done',
    'transportDetails done',
    'location',
    'frequencyDatesAndTimes',
    'supportDetails',
    'reviewAndPost',
  ]);
});

it('reads what is done from older drafts, too', () => {
  const subNavigation = [
    { value: 'supportActivities', isShown: true, isCompleted: true },
    { value: 'personalCare', isShown: true, isCompleted: true },
    { value: 'gone', isCompleted: true },
  ];
  expect(steps({ jobObj: {}, navigationObj: [{ subNavigation }] }).slice(0, 3)).toEqual([
    'supportActivities done',
    'personalCare done',
    'location',
  ]);
});
